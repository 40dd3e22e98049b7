export const media = {
  channel: 'Channel {{number}}',
  forAll: 'All',
  timeLeft: '{{time}} left',
};

export const swimlane = {
  next: 'Next',
  // Of an item in its row.
  place: '{{place}} of {{count}}',
  previous: 'Previous',
};
