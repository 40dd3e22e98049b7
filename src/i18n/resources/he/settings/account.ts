import type { Translated } from '../../../textKeys';
import type { account as english, accountErrors as englishErrors } from '../../en/settings/account';

export const account: Translated<typeof english> = {
  customer: 'מספר לקוח',
  customerOptions: 'כדאי שיהיה בהישג יד כשמתקשרים אלינו',
  customerId: 'המספר שלכם',
  customerIdNotFound: 'לא ידוע',
  changePurchasePIN: 'קוד לרכישות',
  changePurchasePINSuccess: 'מעכשיו רכישות יבקשו את הקוד החדש.',
  enterCurrentPurchasePin: 'הזינו את הקוד הנוכחי לרכישות',
  enterNewPurchasePin: 'בחרו קוד חדש לרכישות',
  confirmNewPurchasePin: 'הזינו אותו שוב',
  wrongPin: 'הקוד שגוי. נסו שוב.',
  success: 'הקוד החדש נקבע',
  consents: {
    menuMandatory: 'תנאים ופרטיות',
    menuOptional: 'ההסכמות שלי',
    close: 'סגירה',
    note: 'לאלה אנחנו צריכים את הסכמתכם.',
    readMore: 'לקריאה',
    saveChanges: 'שמירה',
  },
  personalData: {
    title: 'פרטים אישיים',
    yourInfo: 'הפרטים שלכם',
    form: {
      email: 'כתובת דוא״ל',
      firstName: 'שם פרטי',
      lastName: 'שם משפחה',
    },
    errors: {
      firstName: 'בדקו את השם הפרטי',
      surname: 'בדקו את שם המשפחה',
    },
    saveChanges: 'שמירה',
    discardChanges: 'ביטול השינויים',
    toast: {
      success: 'נשמר',
      cleared: 'דבר לא השתנה',
    },
    emailChange: {
      verifyEmail: 'כתובת דוא״ל חדשה',
      enterCode: 'קודם הזינו את הקוד שאנחנו שולחים אל {{email}}. הוא תקף ל־{{minutes}} דקות.',
      verificationCodeInvalid: 'הקוד הזה לא עובד. בדקו אותו, או בקשו קוד חדש.',
      additionalInfo: 'לא הגיעה הודעה מאיתנו? אולי היא בדואר הזבל.',
      resendCode: 'שליחת קוד חדש',
      resendInfo: 'קוד חדש בדרך אליכם',
      resendError: 'לא הצלחנו לשלוח קוד חדש. נסו שוב.',
      sendCodeError: 'לא הצלחנו לשלוח את הקוד. בקשו לשלוח אותו שוב.',
      changeEmail: 'הכתובת החדשה שלכם',
      newEmailAdditionalInfo: 'נשלח אליה הודעה, כדי לוודא שהיא שלכם.',
      newEmailLabel: 'כתובת דוא״ל חדשה',
      newEmailPlaceholder: 'name@example.com',
      emailInvalid: 'זו לא נראית כמו כתובת דוא״ל',
      loggingOut: 'עד שתפתחו את הקישור בהודעה, הכול נשאר כמו שהוא.',
      resultTitle: 'נשאר עוד צעד אחד',
      changeEmailNotification:
        'פתחו בתוך {{minutes}} דקות את הקישור בהודעה ששלחנו אל {{newEmail}}. מאותו רגע הכתובת החדשה בתוקף.',
      success: 'מעכשיו נכנסים ומקבלים מאיתנו הודעות עם הכתובת הזאת.',
      successTitle: 'הכתובת החדשה אושרה',
      tokenInvalid: 'הקישור הזה לא עובד. ייתכן שהוא ישן מדי או שכבר השתמשו בו.',
    },
  },
  accountDeletion: {
    deleteAccount: 'מחיקת החשבון',
    emailConfirmation: {
      verifyEmail: 'למחוק את החשבון לצמיתות?',
      enterCode:
        'כל הפרופילים והרשימות יימחקו איתו. כדי להמשיך, הזינו את הקוד ששלחנו אל {{email}}. הוא תקף ל־{{minutes}} דקות.',
      subscriptionEnds: 'גם המינוי יסתיים מיד, אפילו אם שולם לתקופה ארוכה יותר.',
      additionalInfo: 'לא הגיעה הודעה מאיתנו? אולי היא בדואר הזבל.',
      resendCode: 'שליחת קוד חדש',
      resendInfo: 'קוד חדש בדרך אליכם',
    },
    error: {
      verificationCodeInvalid: 'הקוד הזה לא עובד. בדקו אותו, או בקשו קוד חדש.',
      subscriptionNotCancelled: {
        title: 'עדיין יש לכם מינוי',
        message: 'בטלו אותו קודם. אחר כך תוכלו למחוק את החשבון.',
        goToWebsite: 'בטלו אותו קודם, באתר שלנו. אחר כך תוכלו למחוק את החשבון.',
        goToSubscriptions: 'מינויים',
      },
      externalSubscriptionLinked: {
        title: 'אתם עדיין משלמים דרך {{store}}',
        message: 'בטלו קודם את המינוי שם. אחרת תמשיכו לשלם בלי חשבון.',
        anyStore: 'חנות אפליקציות',
      },
      other: {
        title: 'אי אפשר למחוק את החשבון כרגע',
        message: 'נסו שוב מאוחר יותר, או פנו לשירות הלקוחות.',
      },
    },
    result: {
      title: 'החשבון שלכם נמחק',
      message: 'תודה שהייתם איתנו.',
    },
  },
};

export const accountErrors: Translated<typeof englishErrors> = {
  purchasePINConfirmationFailed: 'הזינו את הקוד שבחרתם זה עתה.',
};
