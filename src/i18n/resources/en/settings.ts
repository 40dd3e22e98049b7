export const settings = {
  consents: {
    close: 'Close',
    note: 'We need your agreement to these.',
    readMore: 'Read more',
  },
  addNew: 'Add profile',
  logout: 'Sign out',
  noSubtitles: 'Off',
  originalLanguage: 'Original',
  personalData: {
    emailChange: {
      success: 'From now on, sign in and receive our e-mails with it.',
      successTitle: 'Your new address is confirmed',
      tokenInvalid: 'This link doesn’t work. It may be too old, or used already.',
    },
  },
  signOutQuestion: 'Sign out on this device?',
  teletext: 'Teletext',
  tooManyProfiles: 'This account has no room for another profile. Delete one first.',
  pinNotSet: 'There is no PIN yet',
  setPin: 'Choose four digits that children don’t guess.',
  setPinTitle: 'Choose a PIN',
  enterNewPin: 'Choose a new PIN',
  confirmNewPin: 'Enter it once more',
  pinConfirmedAndChanged: 'Your new PIN is set',
  errors: {
    error: 'That didn’t work',
    profilePinTooShort: 'A PIN has four digits.',
    confirmationFailed: 'The two are not the same',
    confirmationPINFailed: 'Enter the PIN that you have just chosen.',
  },
  closedCaptions: 'Closed captions',
};
