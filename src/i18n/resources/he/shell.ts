import type { Translation } from '../../textKeys';
import type { shell as english } from '../en/shell';

export const shell: Pick<Translation, keyof typeof english> = {
  appError: {
    notSupported: {
      title: 'לא זמין בגרסה הזו',
      message: 'כדי להמשיך נדרש שלב שאינו נתמך בגרסה הזו של האפליקציה.',
    },
    outage: 'השירות אינו זמין כרגע. נמשיך לנסות, ונתחבר ברגע שיחזור.',
    waitingForNetwork: 'בדקו את חיבור הרשת של המכשיר. נמשיך ברגע שהחיבור יחזור.',
  },
  boInvalidCustomerIDPopup: {
    message: 'החשבון לא נמצא. פנו לשירות הלקוחות.',
  },
  boRequestRetryerPopup: {
    message: 'לא הצלחנו לחדש את החיבור לחשבון כרגע. אתם עדיין מחוברים.',
  },
  configError: {
    remoteZvfdNotFound: {
      title: 'ההגדרות לא נמצאו',
      message: 'לא נמצאו הגדרות לגרסה הזו של האפליקציה. נסו שוב מאוחר יותר.',
    },
    remoteZvfdUnknownError: {
      title: 'לא הצלחנו להתחיל',
      message: 'טעינת הגדרות האפליקציה נכשלה. נסו שוב.',
    },
    remoteZvfdValidationFailed: {
      title: 'לא הצלחנו להתחיל',
      message: 'השירות שלח הגדרות שלא ניתן לקרוא. נסו שוב מאוחר יותר.',
    },
  },
  deviceNotSupported: {
    title: 'המכשיר הזה אינו נתמך',
    message: 'ניתן לצפות במכשיר אחר.',
  },
  deviceRegistrationFailedPopup: {
    title: 'לא הצלחנו להוסיף את המכשיר',
    message: 'כדי לצפות יש להוסיף את המכשיר לחשבון.',
  },
  deviceUnregisteredPopup: {
    title: 'המכשיר הזה הוסר',
    message: 'המכשיר כבר אינו משויך לחשבון. נסו שוב כדי להוסיף אותו מחדש.',
  },
  error: {
    unrecoverableWebLazyLoadError: {
      message: 'חלק מהאפליקציה לא נטען. טענו אותה מחדש.',
      reload: 'טעינה מחדש',
    },
  },
  exitConfirmationPopup: {
    title: 'לצאת מהאפליקציה?',
    yes: 'יציאה',
    no: 'ביטול',
  },
  forceUpgrade: {
    title: 'נדרש עדכון',
    message: 'הגרסה הזו של האפליקציה כבר אינה נתמכת. עדכנו אותה כדי להמשיך לצפות.',
    goToAppStore: 'מעבר לחנות',
    close: 'סגירה',
  },
  loadingScreen: {
    slow: 'הטעינה אורכת יותר מהרגיל. אנחנו ממשיכים לנסות.',
  },
  logoutPopup: {
    defaultMessage: 'לא הצלחנו לאמת את החשבון.',
    refreshTokenNotUsable: 'תוקף הכניסה פג.',
    refreshTokenRetry: 'המכשיר הזה לא הצליח להיכנס. נסו שוב או פנו לשירות הלקוחות.',
    deviceNotRegisteredOrAlreadyActivated: '$t(logoutPopup.refreshTokenRetry)',
  },
  mainProfileNotFound: {
    title: 'הפרופיל לא נמצא',
    message: 'לא הצלחנו לטעון את הפרופיל הראשי של החשבון.',
  },
  notAvailable: {
    title: 'עדיין לא זמין',
    message: 'הגרסה הזו של האפליקציה לא יכולה לפתוח את זה. כל השאר פועל כרגיל.',
  },
  phoneMenu: {
    title: 'תפריט',
  },
  tooManyDevicesPopup: {
    devicesButton: 'ניהול המכשירים',
    title: 'יותר מדי מכשירים',
    message: 'הסירו מהחשבון מכשיר אחר ונסו שוב.',
  },
  tooManyDeviceSwapsPopup: {
    title: 'יותר מדי החלפות מכשירים',
    message: 'לא ניתן להוסיף או להסיר מכשירים כרגע. פנו לשירות הלקוחות.',
  },
};
