import type { Translation } from '../../textKeys';
import { waitingSubscription } from './manageSubscription';
import { packagePayment, packageResults } from './packages';
import { selectResult, subscriptionSummary } from './subscriptionResults';

export const registration: Translation['registration'] = {
  accountActivation: {
    error: {
      accountAlreadyActive: 'החשבון הזה כבר פעיל. אפשר להיכנס איתו.',
      accountWithGivenEmailDoesntExist: 'לא מצאנו חשבון עם השם או הכתובת האלה.',
      networkProblem: 'לא הצלחנו לשלוח את ההודעה. בדקו את החיבור ונסו שוב.',
    },
    success: {
      resend: 'הודעה חדשה בדרך אליכם',
    },
  },
  cancelSubscription: waitingSubscription,
  activation: {
    title: 'הפעלת החשבון',
    code: 'הקוד מהודעת הדוא״ל',
    codeRefused: 'הקוד שגוי או ישן מדי.',
    active: {
      title: 'החשבון פעיל',
      message: 'אפשר להיכנס עכשיו.',
    },
    alreadyActive: {
      title: 'החשבון כבר פעיל',
      message: 'נשאר רק להיכנס.',
    },
    refused: {
      title: 'זה לא הצליח',
      message: 'הקישור או הקוד ישנים מדי או חלקיים. היכנסו, ונוכל לשלוח לכם הודעה חדשה.',
    },
    unreachable: {
      title: 'אי אפשר להפעיל את החשבון כרגע',
      message: 'נסו שוב בעוד רגע.',
    },
  },
  activationLink: 'אם ההודעה לא נמצאת, נוכל לשלוח לכם חדשה.',
  alreadyRegistered: 'כבר יש חשבון עם הכתובת הזאת. פתחו את הקישור בהודעת הדוא״ל שלנו כדי להפעיל אותו.',
  errors: {
    accountAlreadyActive: 'כבר יש לכם חשבון אצלנו. אפשר להיכנס איתו.',
    autologinError: 'החשבון מוכן, אבל לא הצלחנו להכניס אתכם. היכנסו בעצמכם.',
    confirmPassword: {
      notEmpty: 'הקלידו שוב את הסיסמה',
      valuesDontMatch: 'הסיסמאות אינן זהות',
    },
    configuration: {
      message: 'אי אפשר לפתוח חשבון כרגע. נסו שוב מאוחר יותר.',
      title: 'משהו השתבש',
    },
    default: 'בדקו את השדה הזה',
    email: {
      activeAccountWithEmailExists: 'כבר יש חשבון עם הכתובת הזאת. בחרו כתובת אחרת.',
      inactiveAccountWithEmailExists: 'כבר יש חשבון עם הכתובת הזאת. בחרו כתובת אחרת.',
      notEmpty: 'הקלידו כתובת דוא״ל',
      unknown: 'זו לא נראית כמו כתובת דוא״ל',
    },
    firstName: {
      notEmpty: 'הקלידו שם פרטי',
    },
    password: {
      notEmpty: 'בחרו סיסמה',
      unknown: 'הסיסמה הזאת לא התקבלה. נסו ארוכה יותר, עם אותיות גדולות, ספרות וסימנים.',
      valuesDontMatch: 'הסיסמאות אינן זהות',
    },
    username: {
      activeAccountWithUsernameExists: 'השם הזה תפוס. בחרו שם אחר.',
      inactiveAccountWithUsernameExists: 'השם הזה תפוס. בחרו שם אחר.',
      notEmpty: 'בחרו שם משתמש',
    },
  },
  form: {
    confirmPassword: 'הסיסמה שוב',
    email: 'כתובת דוא״ל',
    firstName: 'שם פרטי',
    password: 'סיסמה',
    pin: 'קוד אישי (עד שתבחרו אחר, הוא {{defaultProfilePin}})',
    surname: 'שם משפחה',
    username: 'שם משתמש',
  },
  mailSent: 'הודעה חדשה בדרך אליכם. פתחו את הקישור שבה, ולאחר מכן היכנסו.',
  registration: 'פתיחת חשבון',
  registrationResult: {
    error: {
      title: 'זה לא הצליח',
    },
    startWatching: 'מתחילים לצפות',
    success: {
      accountCreated: 'היכנסו כדי להשלים את הפרטים האחרונים.',
      message: 'פתחו את הקישור בהודעה ששלחנו לכם, ואז היכנסו כאן.',
      startWatchingMessage: 'הכול מוכן בשבילכם.',
      title: 'החשבון נפתח',
    },
  },
  payment: packagePayment,
  selectResult: { ...selectResult, ...packageResults },
  subscriptionSummary,
  resend: 'שליחת הודעה חדשה',
  unexpectedError: {
    message: 'לא הצלחנו לשלוח את ההודעה. נסו שוב.',
    title: 'משהו השתבש',
  },
  updateResult: {
    success: {
      message: 'החשבון שלכם מוכן. צפייה נעימה!',
      startWatching: 'מתחילים לצפות',
      title: 'זה הכול',
    },
  },
};
