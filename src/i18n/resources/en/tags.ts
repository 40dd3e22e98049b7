/** Drawn in capitals. */
export const tags = {
  // A live event that is on. By default it is called like all else; an operator may give it another word.
  liveBroadcast: 'Now',
  new: 'New',
  newRecording: 'New recording',
  now: 'Now',
  ppv: 'PPV',
};
