const instructions =
  'Show the barcode at the till by {{expirationDate}}. The subscription of {{userEmail}} starts once it’s paid.';

export const oxxoReceiptPopup = {
  title: 'Pay in cash at OXXO',
  instructions,
  price: 'To pay',
  saveReceipt: 'Save payment slip',
};

/** What is saved of it. */
export const oxxoReceipt = { instructions, price: 'To pay at OXXO:' };

export const oxxo = { purchaseTerms: 'You can watch as soon as your payment has reached us.' };
