export const media = {
  channel: 'Channel {{number}}',
  forAll: 'All',
  minutesLeft: '{{minutes}} min left',
  onNow: 'On now',
};

export const swimlane = {
  next: 'Next',
  previous: 'Previous',
};
