import type { Translated } from '../../../textKeys';
import type { account as english, accountErrors as englishErrors } from '../../en/settings/account';

export const account: Translated<typeof english> = {
  customer: 'מספר לקוח',
  consents: {
    menuMandatory: 'תנאים ופרטיות',
    menuOptional: 'ההסכמות שלי',
    close: 'סגירה',
    note: 'לאלה אנחנו צריכים את הסכמתכם.',
    readMore: 'לקריאה',
  },
  personalData: {
    title: 'פרטים אישיים',
    emailChange: {
      success: 'מעכשיו נכנסים ומקבלים מאיתנו הודעות עם הכתובת הזאת.',
      successTitle: 'הכתובת החדשה אושרה',
      tokenInvalid: 'הקישור הזה לא עובד. ייתכן שהוא ישן מדי או שכבר השתמשו בו.',
    },
  },
};

export const accountErrors: Translated<typeof englishErrors> = {};
