export const media = {
  channel: 'Channel {{number}}',
  forAll: '0+',
};

export const swimlane = {
  next: 'Next',
  // Of an item in its row.
  place: '{{place}} of {{count}}',
  previous: 'Previous',
};
