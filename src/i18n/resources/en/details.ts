export const deepLinking = {
  watchOn: 'Watch on another app',
  error: 'The app couldn’t be opened.',
};

export const laterDetails = {
  castAndCrew: 'Cast and crew',
  extras: 'Trailers',
  goBack: 'Watch from the start',
  moreLikeThis: 'More like this',
  seasons: 'Episodes',
  showMore: 'More about it',
  watchRecording: 'Watch recording',
};

export const mediaDetails = {
  buy: 'Buy',
  castAndCrew: 'Cast and crew',
  castAndMore: 'Cast and more',
  contentNotAvailableMessage: 'This isn’t available at the moment.',
  countdown: 'Starts in {{time}}',
  episodes: 'Episodes',
  goBack: 'Watch from the start',
  keepFromExpiring: 'Keep',
  notEntitled: 'Not included in your subscription',
  notSubscribedMessage: 'This channel is not part of your subscription.',
  related: 'Related',
  rent: 'Rent',
  rental: {
    expiresWithin: 'Rental ends in',
    day_one: '{{count}} day',
    day_other: '{{count}} days',
    hour_one: '{{count}} hour',
    hour_other: '{{count}} hours',
    lessThanHour: 'less than an hour',
  },
  restart: 'Start over',
  shareMessage: 'Have a look at “{{assetTitle}}”',
  trailers: 'Trailers',
  watch: 'Watch',
  watchList: 'My list',
  watchNow: 'Watch now',
  watchRecording: 'Watch recording',
};
