export const settings = {
  noSubtitles: 'Off',
  originalLanguage: 'Original',
  teletext: 'Teletext',
  tooManyProfiles: 'This account has no room for another profile. Delete one first.',
};
