import type { ProfileProperties } from '../../../model/account/profile';

/** One back office or another has a place of its own for these. */
type OtherProperties = 'name' | 'avatarUri' | 'pinState' | 'uiLanguage' | 'audioLanguage' | 'subtitleLanguage';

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
} as const satisfies Record<Exclude<keyof ProfileProperties, OtherProperties>, string>;
