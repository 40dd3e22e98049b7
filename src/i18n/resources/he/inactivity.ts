import type { Translation } from '../../textKeys';

export const inactivityPopup: Translation['inactivityPopup'] = {
  title: 'עדיין כאן?',
  message: 'כדי להישאר, לחצו על כפתור כלשהו. אחרת הכול ייעצר בעוד',
};

export const durationFormat: Translation['durationFormat'] = {
  long: {
    minute_one: 'דקה',
    minute_other: 'דקות',
    second_one: 'שנייה',
    second_other: 'שניות',
  },
};
