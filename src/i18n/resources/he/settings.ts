import type { Translation } from '../../textKeys';

export const settings: Translation['settings'] = {
  consents: {
    close: 'סגירה',
    note: 'לאלה אנחנו צריכים את הסכמתכם.',
    readMore: 'לקריאה',
  },
  addNew: 'הוספת פרופיל',
  logout: 'התנתקות',
  noSubtitles: 'ללא',
  originalLanguage: 'שפת המקור',
  personalData: {
    emailChange: {
      success: 'מעכשיו נכנסים ומקבלים מאיתנו הודעות עם הכתובת הזאת.',
      successTitle: 'הכתובת החדשה אושרה',
      tokenInvalid: 'הקישור הזה לא עובד. ייתכן שהוא ישן מדי או שכבר השתמשו בו.',
    },
  },
  signOutQuestion: 'להתנתק במכשיר הזה?',
  teletext: 'טלטקסט',
  tooManyProfiles: 'אין בחשבון הזה מקום לפרופיל נוסף. יש למחוק פרופיל קודם.',
  pinNotSet: 'עדיין אין קוד',
  setPin: 'בחרו ארבע ספרות שילדים לא ינחשו.',
  setPinTitle: 'בחרו קוד',
  enterNewPin: 'בחרו קוד חדש',
  confirmNewPin: 'הזינו אותו שוב',
  pinConfirmedAndChanged: 'הקוד החדש נקבע',
  errors: {
    error: 'זה לא הצליח',
    profilePinTooShort: 'בקוד יש ארבע ספרות.',
    confirmationFailed: 'הקודים אינם זהים',
    confirmationPINFailed: 'הזינו את הקוד שבחרתם זה עתה.',
  },
  closedCaptions: 'כתוביות לכבדי שמיעה',
};
