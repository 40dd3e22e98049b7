import type { Translation } from '../../textKeys';

export const filter: Translation['filter'] = {
  all: 'הכול',
  cast: 'שחקנים וצוות',
  date: {
    from: 'מתאריך',
    noDateSelected: 'כל תאריך',
    to: 'עד תאריך',
  },
  download: { completed: 'הושלמו', failed: 'נכשלו' },
  expiringSoon: 'יימחקו בקרוב',
  filter: 'סינון',
  neverExpiring: 'ללא תפוגה',
  notSeen: 'לא נצפו',
  seen: 'נצפו',
  show: 'הצגה',
  synopsis: 'תקציר',
  title: 'כותר',
};

export const sorting: Translation['sorting'] = {
  'a-z': 'א–ת',
  aired: 'מועד שידור',
  create: 'מועד הוספה',
  default: 'ברירת מחדל',
  expiryDate: 'תפוגה',
  relevance: 'רלוונטיות',
  sortBy: 'מיון לפי',
  title: 'שם',
  year: 'שנה',
  'z-a': 'ת–א',
};
