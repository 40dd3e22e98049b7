/*
 * Describes the household, its profiles and its devices as the types Customer, Profile and Cpe.
 * Each schema derives an id, finds an item by it in the household of the inquiry, and computes
 * properties on demand; none has relations. The settings of a profile come from its JSON
 * attributes: the languages are told as properties of their own, and the rest among the
 * NamedProperties.
 */
import { AliasType } from '../../../src/backoffice/xml/protocol/vocabulary';
import { PinState } from '../../../src/model/account/profile';
import type { Household } from '../../household/Household';
import type { Profile } from '../../household/Profile';
import type { JsonRecord } from '../../server/request';
import { isRecord } from '../../server/request';
import type { Schema } from './schema';

/** Settings that this back office keeps beside the others. */
const OWN_SETTINGS = ['UILanguage', 'AudioLanguage', 'SubtitleLanguage'];

export const customers: Schema<'Customer'> = {
  idOf: customerIdOf,
  // An inquiry knows just its own household, so any other id finds nothing.
  find: (id, { household }) => (id === customerIdOf(household) ? household : undefined),
  properties: {
    // An account "account-7" has the alias "7", while its customer id is "customer-7".
    Aliases: ({ account }) => [{ type: AliasType.IngestId, Value: account.id.replace('account-', '') }],
    SimSubRegionId: () => 'coast',
    NamedProperties: ({ account }) => namedValues(account.attributes),
    NpvrQuota: ({ recorder }) => recorder.spaceMinutes,
    NpvrQuotaRemaining: ({ recorder }, { nowMs }) => recorder.getRemainingMinutes(nowMs),
    // Empty if the account names no main profile, although the household still has one, from which
    // the consents are read.
    DefaultProfiles: ({ account, mainProfile }) => (account.namesNoMainProfile ? [] : [{ id: idOf(mainProfile) }]),
    Consents: ({ mainProfile }) =>
      Array.from(mainProfile.consents, ([type, { version, status, date }]) => ({ type, version, date, Value: status })),
  },
  relations: {},
};

export const profiles: Schema<'Profile'> = {
  idOf,
  find: (id, { household }) => household.profiles.get(id),
  properties: {
    Aliases: (profile) => [{ type: AliasType.ExternalId, Value: `external-${idOf(profile)}` }],
    Name: ({ json }) => json.name,
    Language: (profile) => settingsOf(profile).UILanguage,
    Pin: (profile, { household }) => household.getPin(profile),
    // A list of one language, or an empty one if none is set.
    AudioLanguagePreferences: (profile) => [settingsOf(profile).AudioLanguage].filter(Boolean),
    SubtitleLanguagePreferences: (profile) => [settingsOf(profile).SubtitleLanguage].filter(Boolean),
    NamedProperties: (profile, inquiry) => namedPropertiesOf(profile, inquiry),
  },
  relations: {},
};

export const devices: Schema<'Cpe'> = {
  idOf: ({ uid }) => uid,
  find: (id, { household }) => household.devices.get(id),
  properties: {
    Name: ({ name }) => name,
    CustomerManaged: () => true,
  },
  relations: {},
};

/** Not the one by which an Identity names the customer: that is the sign-in's. */
function customerIdOf({ account }: Household): string {
  return account.id.replace('account', 'customer');
}

function idOf({ json }: Profile): string {
  return `${json.id}`;
}

/** Without a PIN, none can be required. */
function namedPropertiesOf(profile: Profile, { household }: { readonly household: Household }): JsonRecord[] {
  const { requiresPin, avatarId } = profile.json;
  // The languages are left out here because the profile already tells them as properties.
  const settings = Object.entries(settingsOf(profile)).filter(([name]) => !OWN_SETTINGS.includes(name));
  const pinState = requiresPin ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired;
  // If there is no PIN, && passes on what getPin gave, and namedValues drops the entry when that
  // is undefined or null. The two entries after the settings win over settings of the same name.
  return namedValues({
    ...Object.fromEntries(settings),
    ProfileAuthentication: household.getPin(profile) && pinState,
    AvatarId: avatarId,
  });
}

export function settingsOf({ json }: Profile): JsonRecord {
  return isRecord(json.attributes) ? json.attributes : {};
}

/** All of them are texts here. */
function namedValues(values: JsonRecord): JsonRecord[] {
  return Object.entries(values).flatMap(([name, value]) => {
    // Only undefined and null are dropped: false, 0 and '' are told as the texts "false", "0" and
    // "". An object such as { a: 1 } becomes its JSON text.
    if (value === undefined || value === null) return [];
    return { name, Value: typeof value === 'object' ? JSON.stringify(value) : `${value}` };
  });
}
