import type { Translated } from '../../textKeys';
import type * as english from '../en/packages';

export const packagePayment: Translated<typeof english.packagePayment> = { purchase: 'לקבלת המסלול' };

export const packageResults: Translated<typeof english.packageResults> = {
  registrationIncomplete: { title: 'החשבון שלכם עוד לא מוכן', message: 'המסלול שבחרתם עדיין לא שולם.' },
  paymentPossibleOnAnotherDevice: {
    title: 'את המסלול בוחרים במכשיר אחר',
    message: 'במכשיר הזה אי אפשר לשלם. היכנסו בטלפון או במחשב, בחרו שם מסלול וחזרו לכאן.',
  },
  purchaseNotAllowed: { title: 'אין מסלול לבחירה', message: 'כרגע אי אפשר לרכוש מסלול באף מכשיר. פנו לשירות הלקוחות.' },
};

export const noActiveSubscription: Translated<typeof english.noActiveSubscription> = {
  title: 'לא מצאנו מסלול',
  message: 'בחשבון שלכם עדיין אין מסלול. אם שילמתם ממש עכשיו, נסו שוב בעוד רגע.',
};
