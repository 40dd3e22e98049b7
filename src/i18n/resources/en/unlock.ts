/** Asking for a PIN, and helping who has forgotten it. */
export const unlock = {
  selectAdultProfile: 'Whose PIN do you know?',
  detailPageLock: 'This is locked. Enter the PIN to read about it.',
  enterAccountPin: 'Enter the PIN of your account',
  enterCurrentProfilePin: 'Enter your PIN',
  enterProfilePin: 'Enter {{profile}}’s PIN',
  wrongPin: 'That PIN is wrong. Try again.',
  tooManyWrongPins: 'Too many wrong PINs',
  tryAgainIn: 'Try again in {{time}}',
  pinUnchecked: 'We can’t check the PIN right now. Try again in a moment.',
  profilePinNotSet: 'This profile has no PIN',
  profilePinNotSetDescription: 'The PIN of the main profile works in its place.',
  adultsOpen: {
    title: 'Anyone can switch to {{names}}',
    message: 'No PIN is asked for there, so a child gets round the locks with one press.',
    ask: 'Ask for the PIN',
    leave: 'Not now',
  },
  adultsStayOpen: 'That could not be saved. Anyone can still switch to {{names}}.',
  maxTriesReachedPopup: {
    title: 'Three wrong PINs',
    message: 'Have you forgotten it?',
    cancel: 'Cancel',
    forgotten: 'I forgot it',
  },
  pinResetConfirmationPopup: {
    title: 'Reset the PIN?',
    message: 'To give {{profileName}} a new PIN, enter the PIN of the main profile.',
    yes: 'Reset',
    no: 'Cancel',
  },
  pinResetSuccessPopup: {
    title: 'The PIN has been reset',
    message: '{{profileName}}’s PIN is now {{defaultProfilePin}}.',
    ok: 'OK',
  },
  pinResetFailurePopup: {
    title: 'The PIN could not be reset',
    message: '{{profileName}}’s PIN stays as it was. Please try again later.',
    ok: 'OK',
  },
  pinChangeSuccessPopup: {
    title: 'The new PIN is set',
    message: '{{profileName}}’s profile now opens with it.',
    ok: 'OK',
  },
  pinChangeFailurePopup: {
    title: 'The new PIN could not be set',
    message: '{{profileName}}’s PIN stays as it was. Please try again later.',
    ok: 'OK',
  },
};
