export const cards = {
  add: 'Add a card',
  otherPaymentMethod: 'Pay with another card',
  noneRegistered: 'You have no stored cards.',
  notLoaded: 'Your cards couldn’t be loaded.',
  confirmRemoveSelected: 'Delete the selected cards?',
  unexpectedError: 'That didn’t work. Please try again later.',
  addCardPopupTitle: 'Add a card',
  purchasingNotAllowed: 'That isn’t possible here.',
  addElsewhere: 'You can add a card on a phone, a tablet or a computer.',
  payElsewhere: 'You can pay on a phone, a tablet or a computer.',
  changeElsewhere: 'You can change how you pay on a phone, a tablet or a computer.',
  managePossibleOnlyOnWeb: 'You can add and delete cards on our website.',
  closeCreditCardFormConfirmationPopup: {
    title: 'Stop adding this card?',
    message: 'What you’ve entered will be lost.',
    yes: 'Stop',
    no: 'Continue',
  },
};

export const cardErrors = {
  paymentMethodAssociatedWithSubscription:
    'The card ending in {{lastFourDigits}} can’t be deleted: it pays for a subscription.',
};
