/** Belongs to the family `common`, but no first screen asks any of it. */
export const questions = {
  continueWatchingPopupMessage: 'You stopped at {{time}}. Go on from there?',
  continueWatchingPopupTitle: 'Continue watching',
  no: 'No',
  yes: 'Yes',
};
