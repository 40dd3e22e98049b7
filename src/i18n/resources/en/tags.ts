/** Drawn in capitals. */
export const tags = {
  liveBroadcast: 'Live',
  new: 'New',
  newRecording: 'New recording',
  now: 'Now',
  ppv: 'PPV',
};
