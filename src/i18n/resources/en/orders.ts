export const orders = {
  orders: {
    title: 'Orders',
    filterTitle: 'Status',
    none: 'There are no orders here',
    noneHint: 'What you rent or buy is listed here.',
    table: {
      orderNumber: 'Order',
      productName: 'Item',
      date: 'Date',
      status: 'Status',
    },
  },
  resetFilters: 'Show all',
};

/**
 * What an order can be, also as a filter of their list. On a phone's list only the first letter stands for it, so no two
 * states begin alike; `processingPayment` is only a filter.
 */
export const orderStates = {
  success: 'Done',
  failed: 'Failed',
  canceled: 'Cancelled',
  paymentFailed: 'Payment failed',
  pending: 'In progress',
  processingPayment: 'Payment processing',
  unpaid: 'Unpaid',
};

export const orderDetails = {
  detailsFor: 'Details of order',
  orderNumber: 'Order',
  status: 'Status',
  price: 'Price',
  date: 'Ordered on',
  payDescription: 'The payment didn’t go through.',
  pay: 'Pay again',
  oxxoReceipt: 'Show the barcode',
  cancelDescription: 'This order hasn’t been paid yet.',
  cancel: 'Cancel order',
  cancelConfirmation: 'Cancel this order?',
  cancelSuccess: 'Your order has been cancelled.',
  cancelErrorTitle: 'Your order couldn’t be cancelled',
  cancelErrorOrderStatusMessage: 'It has been paid or cancelled in the meantime.',
  cancelErrorGenericMessage: 'Please try again later.',
};
