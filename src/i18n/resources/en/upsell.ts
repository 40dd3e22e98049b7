/** Packages on the operator's bill. */
export const upsell = {
  none: 'There are no packages at the moment',
  noneHint: 'Packages that you can add to your subscription appear here.',
  callToPurchase: 'To subscribe or to change your subscription, please get in touch with us.',
  pendingUnsubscription: 'Won’t renew',
  purchaseSuccess: '“{{name}}” is yours',
  alreadyAcquired: 'You already have “{{name}}”.',
  refreshChannelListFailed: 'Your new channels couldn’t be loaded yet.',
  confirmationText: 'Cancel “{{name}}”? You can watch its channels until the end of the period that you pay for.',
  pinTitle: 'Enter your PIN to cancel it',
  callToUnsubscribe: 'To cancel it, please get in touch with us.',
  unsubscribeSuccess: '“{{name}}” ends with the period that you pay for.',
  unsubscribeAlreadyRequestedError: 'You have cancelled it already.',
  unsubscribeFailed: 'It couldn’t be cancelled. Please try again later.',
};

export const packages = {
  upsellScreenHeader: 'Packages',
  unsubscribeButton: 'Cancel package',
  purchaseConfirmationPopupMessage: 'We’ll add {{value}} to your bill until you cancel it.',
};
