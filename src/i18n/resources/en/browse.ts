export const media = {
  channel: 'Channel {{number}}',
  forAll: 'All',
  onNow: 'On now',
  timeLeft: '{{time}} left',
};

export const swimlane = {
  next: 'Next',
  previous: 'Previous',
};
