/** Packages on the operator's bill. */
export const upsell = {
  title: 'Packages',
  none: 'There are no packages at the moment.',
  owned: 'Yours',
  pendingUnsubscription: 'Won’t renew',
  unsubscribe: 'Give up',
  purchaseMessage: '{{price}} will be added to your bill until you give it up.',
  purchaseSuccess: '“{{name}}” is yours',
  alreadyAcquired: 'You already have “{{name}}”.',
  refreshChannelListFailed: 'Your new channels couldn’t be loaded yet.',
  confirmationTitle: 'Give up “{{name}}”?',
  confirmationText: 'You can watch its channels until the end of the period that you pay for.',
  pinTitle: 'Enter your PIN to give it up',
  callToUnsubscribe: 'To give it up, please get in touch with us.',
  unsubscribeSuccess: '“{{name}}” ends with the period that you pay for.',
  unsubscribeAlreadyRequestedError: 'You have given it up already.',
  unsubscribeFailed: 'It couldn’t be given up. Please try again later.',
};
