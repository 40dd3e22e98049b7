export const settings = {
  noSubtitles: 'Off',
  originalLanguage: 'Original',
  signOutQuestion: 'Sign out on this device?',
  teletext: 'Teletext',
  tooManyProfiles: 'This account has no room for another profile. Delete one first.',
  closedCaptions: 'Closed captions',
};
