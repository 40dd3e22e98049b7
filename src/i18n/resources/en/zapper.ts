/** Of the television's touch form. */
export const zapper = {
  channels: 'Channels',
  events: 'Programmes',
  tvGuide: 'Guide',
};
