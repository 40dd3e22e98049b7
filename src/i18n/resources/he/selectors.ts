import type { Translation } from '../../textKeys';
import { orderStates } from './orders';

export const filter: Translation['filter'] = {
  all: 'הכול',
  cast: 'שחקנים וצוות',
  current: 'עכשיו',
  date: {
    from: 'מתאריך',
    noDateSelected: 'כל תאריך',
    to: 'עד תאריך',
  },
  download: { completed: 'הושלמו', failed: 'נכשלו' },
  expiringSoon: 'יימחקו בקרוב',
  filter: 'סינון',
  future: 'בהמשך',
  neverExpiring: 'ללא תפוגה',
  notSeen: 'לא נצפו',
  past: 'קודם',
  recordings: 'הוקלטו',
  seen: 'נצפו',
  show: 'הצגה',
  synopsis: 'תקציר',
  title: 'שם',
  ...orderStates,
};

export const sorting: Translation['sorting'] = {
  'a-z': 'א–ת',
  aired: 'שידור',
  create: 'הוספה',
  default: 'ברירת מחדל',
  expiresFirst: 'התפוגה הקרובה תחילה',
  expiresLast: 'התפוגה הרחוקה תחילה',
  expiryDate: 'תפוגה',
  firstAdded: 'נוספו ראשונים',
  firstWatched: 'נצפו ראשונים',
  lastAdded: 'נוספו אחרונים',
  lastWatched: 'נצפו אחרונים',
  name: 'שם',
  newestFirst: 'מהחדש לישן',
  oldestFirst: 'מהישן לחדש',
  relevance: 'רלוונטיות',
  sortBy: 'מיון לפי',
  title: 'כותרת',
  year: 'שנה',
  'z-a': 'ת–א',
};
