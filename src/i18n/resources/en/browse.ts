export const media = {
  channel: 'Channel {{number}}',
};

export const swimlane = {
  next: 'Next',
  // Of an item in its row.
  place: '{{place}} of {{count}}',
  previous: 'Previous',
};
