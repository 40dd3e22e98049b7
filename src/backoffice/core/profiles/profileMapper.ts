import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, idOf, textOf, wholeNumberOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { PinState, ProfileType } from '../../../model/account/profile';
import { PROFILE_ATTRIBUTES } from './profileAttributes';

const TAG = 'ProfileMapper';

export type Settings = Omit<ProfileProperties, 'name' | 'avatarUri' | 'pinState'>;

export const ATTRIBUTE_NAMES: Readonly<Record<keyof Settings, string>> = {
  ...PROFILE_ATTRIBUTES,
  uiLanguage: 'UILanguage',
  audioLanguage: 'AudioLanguage',
  subtitleLanguage: 'SubtitleLanguage',
};

/** Nothing for an entry without an id. */
export function findProfileInJson(json: unknown): ProfileData | undefined {
  const entry = fieldsOf(json);
  const id = entry.id === 0 ? '' : idOf(entry.id);
  if (!id) {
    Log.error(TAG, 'Could not parse profile from json:', json);
    return undefined;
  }
  return {
    id,
    type: entry.main ? ProfileType.Main : ProfileType.Normal,
    name: textOf(entry.username) || textOf(entry.name),
    avatarUri: textOf(entry.avatarUri),
    avatarId: idOf(entry.avatarId),
    pinState: entry.requiresPin ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired,
    ...settingsFromJson(entry.attributes),
  };
}

export function profileFromJson(json: unknown): ProfileData {
  const profile = findProfileInJson(json);
  if (!profile) throw new MWError(MWErrorType.ParsingError, 'The profile has no id');
  return profile;
}

export function profilesFromJson(json: unknown): ProfileData[] {
  if (Array.isArray(json)) return compactMap(json, findProfileInJson);
  Log.error(TAG, 'Could not parse profiles from json:', json);
  throw new MWError(MWErrorType.ParsingError, 'The profiles are not a list');
}

export function isStoredInExtraDetails(property: string): property is keyof Settings {
  return Object.keys(ATTRIBUTE_NAMES).includes(property);
}

function settingsFromJson(json: unknown): Settings {
  const read = (property: keyof Settings) => fieldsOf(json)[ATTRIBUTE_NAMES[property]];
  // Some client has stored "false".
  const isOn = (property: keyof Settings) => {
    const value = read(property);
    return typeof value === 'string' ? value.toLowerCase() === 'true' : Boolean(value);
  };
  return {
    protectAdultContent: isOn('protectAdultContent'),
    isPCEnabled: isOn('isPCEnabled'),
    uiLanguage: textOf(read('uiLanguage')),
    audioLanguage: textOf(read('audioLanguage')),
    subtitleLanguage: textOf(read('subtitleLanguage')),
    yearOfBirth: wholeNumberOf(read('yearOfBirth')) || -1,
    dateFormat: textOf(read('dateFormat')),
    timeFormat: textOf(read('timeFormat')),
    uiColor: textOf(read('uiColor')),
    ccEnabled: isOn('ccEnabled'),
    showAdultContent: isOn('showAdultContent'),
    blockUnratedEvents: isOn('blockUnratedEvents'),
    blockUnratedMovies: isOn('blockUnratedMovies'),
    pcRatings: ratingLimitsFromJson(read('pcRatings')),
  };
}

function ratingLimitsFromJson(json: unknown): Record<string, string> {
  const limits: Record<string, string> = {};
  for (const [authority, rating] of Object.entries(fieldsOf(json))) limits[authority] = idOf(rating);
  return limits;
}
