import type { Translated } from '../../textKeys';
import type * as english from '../en/orders';

export const orders: Translated<typeof english.orders> = {
  orders: {
    title: 'הזמנות',
    filterTitle: 'מצב',
    none: 'אין כאן הזמנות',
    noneHint: 'מה שתשכרו או תקנו יופיע כאן.',
    table: {
      orderNumber: 'הזמנה',
      productName: 'פריט',
      date: 'תאריך',
      status: 'מצב',
    },
  },
  resetFilters: 'הצגת הכול',
};

export const orderStates: Translated<typeof english.orderStates> = {
  success: 'סופקה',
  failed: 'נכשלה',
  canceled: 'בוטלה',
  paymentFailed: 'התשלום נכשל',
  pending: 'מעובדת',
  processingPayment: 'התשלום בתהליך',
  unpaid: 'לא שולמה',
};

export const orderDetails: Translated<typeof english.orderDetails> = {
  detailsFor: 'פרטי הזמנה',
  orderNumber: 'הזמנה',
  status: 'מצב',
  price: 'מחיר',
  date: 'הוזמנה בתאריך',
  payDescription: 'התשלום לא עבר.',
  pay: 'תשלום חוזר',
  oxxoReceipt: 'הצגת הברקוד',
  cancelDescription: 'ההזמנה עוד לא שולמה.',
  cancel: 'ביטול ההזמנה',
  cancelConfirmation: 'לבטל את ההזמנה הזאת?',
  cancelSuccess: 'ההזמנה בוטלה.',
  cancelErrorTitle: 'לא הצלחנו לבטל את ההזמנה',
  cancelErrorOrderStatusMessage: 'היא שולמה או בוטלה בינתיים.',
  cancelErrorGenericMessage: 'נסו שוב מאוחר יותר.',
};
