import type { Translation } from '../../textKeys';

export const credentials: Translation['credentials'] = {
  accountNotActivated: 'פתחו את הקישור בהודעת הדוא״ל ששלחנו לכם, ולאחר מכן היכנסו שוב.',
  accountNotActivatedTitle: 'החשבון עדיין לא הופעל',
  backOfficeOffline: 'השירות אינו זמין כרגע. בדקו את החיבור או נסו שוב בעוד רגע.',
  connectionProblem: 'בעיית תקשורת',
  customerNotSubscribed: 'לחשבון הזה אין מינוי פעיל.',
  login: 'כניסה',
  password: 'סיסמה',
  subtitle: 'היכנסו כדי לצפות בשידורים חיים, בסרטים ובסדרות.',
  title: 'ברוכים הבאים',
  username: 'שם משתמש',
};
