import type { FirstTexts, Translation } from '../../textKeys';

export const time: FirstTexts['time'] = {
  hour_one: 'שעה',
  hour_two: 'שעתיים',
  hour_other: '{{count}} שעות',
  minute_one: 'דקה',
  minute_other: '{{count}} דקות',
  second_one: 'שנייה',
  second_other: '{{count}} שניות',
  short: {
    hour: '{{count}} שע׳',
    minute: '{{count}} דק׳',
    second: '{{count}} שנ׳',
  },
  speed: '×{{speed}}',
  startsIn: 'מתחיל בעוד',
};

export const calendar: Translation['calendar'] = {
  months: {
    january: 'ינואר {{year}}',
    february: 'פברואר {{year}}',
    march: 'מרץ {{year}}',
    april: 'אפריל {{year}}',
    may: 'מאי {{year}}',
    june: 'יוני {{year}}',
    july: 'יולי {{year}}',
    august: 'אוגוסט {{year}}',
    september: 'ספטמבר {{year}}',
    october: 'אוקטובר {{year}}',
    november: 'נובמבר {{year}}',
    december: 'דצמבר {{year}}',
  },
  weekDaysShort: {
    sunday: 'א׳',
    monday: 'ב׳',
    tuesday: 'ג׳',
    wednesday: 'ד׳',
    thursday: 'ה׳',
    friday: 'ו׳',
    saturday: 'ש׳',
  },
  units: {
    Days_one: 'יום',
    Days_two: 'יומיים',
    Days_other: '{{count}} ימים',
  },
};
