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
};

export const calendar = {
  units: {
    Days_one: '{{count}} day',
    Days_other: '{{count}} days',
  },
};
