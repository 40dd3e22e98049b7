import type { Translated } from '../../textKeys';
import type * as english from '../en/cards';

export const cards: Translated<typeof english.cards> = {
  add: 'הוספת כרטיס',
  otherPaymentMethod: 'תשלום בכרטיס אחר',
  noneRegistered: 'אין לכם כרטיסים שמורים.',
  notLoaded: 'לא הצלחנו לטעון את הכרטיסים.',
  confirmRemoveSelected: 'למחוק את הכרטיסים שנבחרו?',
  unexpectedError: 'זה לא הצליח. נסו שוב מאוחר יותר.',
  addCardPopupTitle: 'הוספת כרטיס',
  purchasingNotAllowed: 'זה לא אפשרי כאן.',
  addElsewhere: 'אפשר להוסיף כרטיס בטלפון, בטאבלט או במחשב.',
  payElsewhere: 'אפשר לשלם בטלפון, בטאבלט או במחשב.',
  changeElsewhere: 'אפשר לשנות את אמצעי התשלום בטלפון, בטאבלט או במחשב.',
  managePossibleOnlyOnWeb: 'אפשר להוסיף ולמחוק כרטיסים באתר שלנו.',
  closeCreditCardFormConfirmationPopup: {
    title: 'להפסיק את הוספת הכרטיס?',
    message: 'מה שהזנתם יאבד.',
    yes: 'להפסיק',
    no: 'להמשיך',
  },
};

export const cardErrors: Translated<typeof english.cardErrors> = {
  paymentMethodAssociatedWithSubscription:
    'אי אפשר למחוק את הכרטיס שמסתיים ב־{{lastFourDigits}}: הוא משמש לתשלום על מינוי.',
};
