/** The names that the back offices of this maker have for the same settings. */
export const PROFILE_ATTRIBUTES = {
  protectAdultContent: 'ProtectAdultContent',
  isPCEnabled: 'IsChildProfile',
  yearOfBirth: 'YearOfBirth',
  dateFormat: 'DateFormat',
  timeFormat: 'TimeFormat',
  uiColor: 'UIColor',
  ccEnabled: 'CCEnabled',
  showAdultContent: 'ShowAdultContent',
  blockUnratedEvents: 'BlockUnratedEvents',
  blockUnratedMovies: 'BlockUnratedMovies',
  pcRatings: 'PCRatings',
} as const;
