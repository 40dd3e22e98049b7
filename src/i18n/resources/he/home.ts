import type { Translation } from '../../textKeys';

export const home: Translation['home'] = {
  checkAgain: 'בדיקה נוספת',
  comesSoon: 'תכנים חדשים יופיעו כאן מיד עם צאתם.',
  empty: 'עדיין אין כאן תוכן',
  failed: 'לא הצלחנו לטעון את הדף',
  keepsTrying: 'נמשיך לנסות ונציג אותו ברגע שיהיה זמין.',
  notSupported: 'עדיין אי אפשר לפתוח את התוכן הזה כאן.',
};
