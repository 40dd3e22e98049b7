export const time = {
  hour_one: '{{count}} hour',
  hour_other: '{{count}} hours',
  minute_one: '{{count}} minute',
  minute_other: '{{count}} minutes',
  second_one: '{{count}} second',
  second_other: '{{count}} seconds',
  short: {
    hour: '{{count}} h',
    minute: '{{count}} min',
    second: '{{count}} s',
  },
  speed: '×{{speed}}',
  startsIn: 'Starts in',
};

export const calendar = {
  months: {
    january: 'January {{year}}',
    february: 'February {{year}}',
    march: 'March {{year}}',
    april: 'April {{year}}',
    may: 'May {{year}}',
    june: 'June {{year}}',
    july: 'July {{year}}',
    august: 'August {{year}}',
    september: 'September {{year}}',
    october: 'October {{year}}',
    november: 'November {{year}}',
    december: 'December {{year}}',
  },
  weekDaysShort: {
    sunday: 'Sun',
    monday: 'Mon',
    tuesday: 'Tue',
    wednesday: 'Wed',
    thursday: 'Thu',
    friday: 'Fri',
    saturday: 'Sat',
  },
  units: {
    Days_one: '{{count}} day',
    Days_other: '{{count}} days',
  },
};
