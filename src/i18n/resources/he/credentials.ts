import type { FirstTexts } from '../../textKeys';

export const credentials: FirstTexts['credentials'] = {
  accountNotActivated: 'פתחו את הקישור בהודעת הדוא״ל ששלחנו לכם, ולאחר מכן היכנסו שוב.',
  accountNotActivatedTitle: 'החשבון עדיין לא הופעל',
  browseWithoutAccount: 'רק להציץ',
  backOfficeOffline: 'השירות אינו זמין כרגע. בדקו את החיבור או נסו שוב בעוד רגע.',
  connectionProblem: 'בעיית תקשורת',
  customerNotSubscribed: 'לחשבון הזה אין מינוי פעיל.',
  login: 'כניסה',
  password: 'סיסמה',
  registerAccount: 'פתיחת חשבון',
  tryAgain: '$t(common.tryAgain)',
  username: 'שם משתמש',
};

export const resetPassword: FirstTexts['resetPassword'] = {
  goToResetPassword: 'שכחתם את הסיסמה?',
};
