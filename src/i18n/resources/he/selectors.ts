import type { Translation } from '../../textKeys';

export const filter: Translation['filter'] = {
  all: 'הכול',
  cast: 'שחקנים וצוות',
  date: {
    from: 'מתאריך',
    noDateSelected: 'כל תאריך',
    to: 'עד תאריך',
  },
  expiringSoon: 'יימחקו בקרוב',
  filter: 'סינון',
  neverExpiring: 'ללא תפוגה',
  notSeen: 'לא נצפו',
  seen: 'נצפו',
  synopsis: 'תקציר',
  title: 'כותר',
};

export const sorting: Translation['sorting'] = {
  'a-z': 'א–ת',
  default: 'ברירת מחדל',
  relevance: 'רלוונטיות',
  sortBy: 'מיון לפי',
  year: 'שנה',
  'z-a': 'ת–א',
};
