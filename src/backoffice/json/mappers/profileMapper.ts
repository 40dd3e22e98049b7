import { fieldsOf, idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { readEach, readRecord } from '../../../core/wire';
import type { ProfileData } from '../../../model/account/profile';
import { PinState, ProfileType } from '../../../model/account/profile';

export function profileFromJson(json: unknown): ProfileData {
  const wire = readRecord(json, 'profile');
  const entry = wire.fields;
  if (entry.id === 0) throw wire.error('id', 'expected an id');
  const attributes = fieldsOf(entry.attributes);
  return {
    id: wire.id('id'),
    type: entry.main ? ProfileType.Main : ProfileType.Normal,
    name: textOf(entry.username) || textOf(entry.name),
    avatarUri: textOf(entry.avatarUri),
    avatarId: idOf(entry.avatarId),
    pinState: entry.requiresPin ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired,
    uiLanguage: textOf(attributes.UILanguage),
    audioLanguage: textOf(attributes.AudioLanguage),
    subtitleLanguage: textOf(attributes.SubtitleLanguage),
    yearOfBirth: wholeNumberOf(attributes.YearOfBirth) || -1,
    dateFormat: textOf(attributes.DateFormat),
    timeFormat: textOf(attributes.TimeFormat),
    uiColor: textOf(attributes.UIColor),
    ccEnabled: Boolean(attributes.CCEnabled),
    protectAdultContent: Boolean(attributes.ProtectAdultContent),
    isPCEnabled: Boolean(attributes.IsChildProfile),
    showAdultContent: Boolean(attributes.ShowAdultContent),
    blockUnratedEvents: Boolean(attributes.BlockUnratedEvents),
    blockUnratedMovies: Boolean(attributes.BlockUnratedMovies),
    pcRatings: ratingLimitsFromJson(attributes.PCRatings),
  };
}

export function profilesFromJson(json: unknown): ProfileData[] {
  return readEach(json, 'profiles', profileFromJson);
}

function ratingLimitsFromJson(json: unknown): Record<string, string> {
  const limits: Record<string, string> = {};
  for (const [authority, rating] of Object.entries(fieldsOf(json))) limits[authority] = idOf(rating);
  return limits;
}
