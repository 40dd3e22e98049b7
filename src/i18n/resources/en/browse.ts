export const media = {
  channel: 'Channel {{number}}',
  episode: 'E{{number}}',
  hours: '{{hours}} h',
  minutes: '{{minutes}} min',
  minutesLeft: '{{minutes}} min left',
  onNow: 'On now',
  season: 'S{{number}}',
};

export const swimlane = {
  next: 'Next',
  previous: 'Previous',
};
