export const inactivityPopup = {
  title: 'Are you still there?',
  message: 'Press any button to stay. Otherwise everything pauses in',
};

export const durationFormat = {
  long: {
    minute_one: 'minute',
    minute_other: 'minutes',
    second_one: 'second',
    second_other: 'seconds',
  },
};
