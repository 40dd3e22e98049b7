export const parental = {
  blockedContent: {
    title: 'Locked titles',
  },
  parentalControl: {
    allow: 'Allow',
    allowAdultContent: 'Show titles for adults',
    authorityDescription: 'Highest rating allowed ({{authority}})',
    parentalControl: 'Parental control',
    protectAdultContent: 'Lock titles for adults',
    requestPin: 'Ask for PIN',
    select: 'Choose',
    unratedMovies: 'Films without a rating',
    unratedTvShows: 'Programmes without a rating',
  },
};
