import type { Translation } from '../../textKeys';

export const common: Translation['common'] = {
  back: 'חזרה',
  cancel: 'ביטול',
  close: 'סגירה',
  error: 'משהו השתבש',
  errorCode: 'קוד שגיאה: {{errorCode}}',
  invalidCredentials: 'שם המשתמש או הסיסמה שגויים. נסו שוב.',
  invalidToken: 'לא הצלחנו לאמת את הכניסה. נסו שוב.',
  logout: 'התנתקות',
  noInternetConnectionMessage: 'בדקו את חיבור הרשת של המכשיר ונסו שוב.',
  noInternetConnectionTitle: 'אין חיבור לאינטרנט',
  ok: 'אישור',
  reload: 'טעינה מחדש',
  retry: 'ניסיון נוסף',
  today: 'היום',
  tomorrow: 'מחר',
  tryAgain: 'נסו שוב',
  unexpectedAuthError: 'הכניסה נכשלה (שגיאה {{errorCode}}). נסו שוב.',
  unexpectedError: 'אירעה שגיאה בלתי צפויה. נסו שוב.',
  uidUsageAgreementMessage:
    'האפליקציה משתמשת במזהה הייחודי של הטלוויזיה כדי לצרף אותה לחשבון שלכם. בחרו באישור כדי להסכים.',
  unrecoverableError: 'האפליקציה נתקלה בבעיה ויש לטעון אותה מחדש.',
  yesterday: 'אתמול',
};
