import type { Translated } from '../../textKeys';
import type * as english from '../en/oxxo';

const instructions = 'יש להציג את הברקוד בקופה עד {{expirationDate}}. המינוי של {{userEmail}} יתחיל לאחר התשלום.';

export const oxxoReceiptPopup: Translated<typeof english.oxxoReceiptPopup> = {
  title: 'תשלום במזומן ב־OXXO',
  instructions,
  price: 'לתשלום',
  saveReceipt: 'שמירת דף התשלום',
};

export const oxxoReceipt: Translated<typeof english.oxxoReceipt> = { instructions, price: 'לתשלום ב־OXXO:' };

export const oxxo: Translated<typeof english.oxxo> = { purchaseTerms: 'אפשר יהיה לצפות מיד לאחר קבלת התשלום.' };
