/*
 * Reads and writes the documents that a household keeps for its clients: its profiles, and the
 * favourite channels of the main profile. CUSTOM_DATA pairs a reader with a writer for each key,
 * and findCustomDataKey turns a name into such a key or undefined. A write brings the whole list,
 * so what is missing from it goes, with exceptions for profiles. Child flag and rating limits are
 * translated on the way in and back on the way out.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { QdxCustomDataKey } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { Household } from '../household/Household';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { isRecord, requireText } from '../server/request';
import { limitsFromJson, limitsToJson } from './ratings';

/** Documents that clients keep at the account. Those of the other protocols are the same, in other words. */
export const CUSTOM_DATA: Readonly<
  Record<
    QdxCustomDataKey,
    {
      readonly read: (household: Household) => readonly JsonRecord[];
      readonly write: (household: Household, entries: readonly JsonRecord[]) => void;
    }
  >
> = {
  [QdxCustomDataKey.Profiles]: {
    // The main profile is hidden while hasNoStoredProfiles is set, which the writer does when a
    // list arrives without it.
    read: ({ profiles, mainProfile, account }) =>
      [...profiles.values()]
        .filter((profile) => profile !== mainProfile || !account.hasNoStoredProfiles)
        .map(({ json }) => profileToJson(json)),
    write: (household, entries) => {
      // Storing comes before removing, so a new profile needs room while those that the list drops
      // are still there.
      for (const entry of entries) storeProfile(household, entry);
      const sentIds = new Set(entries.map(({ id }) => id));
      for (const [id, profile] of household.profiles) {
        const isSent = sentIds.has(id);
        // For such an account a missing profile means nothing, and neither the flag nor the
        // profile is touched.
        if (!isSent && household.account.keepsAllProfiles) continue;
        // The account's own lists stay with it.
        if (profile === household.mainProfile) household.account.hasNoStoredProfiles = !isSent;
        else if (!isSent) household.profiles.delete(id);
      }
    },
  },
  [QdxCustomDataKey.FavoriteChannels]: {
    read: ({ mainProfile }) => Array.from(mainProfile.favouriteChannels, (id) => ({ id })),
    write: ({ mainProfile: { favouriteChannels } }, entries) => {
      // The ids are all read before the set is cleared, so a list with a bad id leaves the old
      // favourites as they were.
      const ids = entries.map(({ id }) => requireText(id, 'id'));
      favouriteChannels.clear();
      for (const id of ids) favouriteChannels.add(id);
    },
  },
};

export function findCustomDataKey(name: string): QdxCustomDataKey | undefined {
  return Object.values(QdxCustomDataKey).find((key) => key === name);
}

/** One with an id of its own is a new one. */
function storeProfile(household: Household, { main, username, ...entry }: JsonRecord): void {
  const id = requireText(entry.id, 'id');
  // Without attributes no key is added, and the merge below keeps the stored ones. If they are
  // sent they replace the stored ones as a whole, as the merge is only one level deep.
  const attributes = isRecord(entry.attributes) ? { attributes: attributesFromJson(entry.attributes) } : {};
  const changes = { ...entry, ...attributes };
  const known = household.profiles.get(id);
  if (known) {
    known.json = { ...known.json, ...changes };
  } else if (household.hasRoomForProfile) {
    household.addProfile(changes, id);
  } else {
    throw new Refusal(HttpStatus.Conflict, 'No room for another profile');
  }
}

function profileToJson({ attributes, ...profile }: JsonRecord): JsonRecord {
  // IsChildProfile goes out as IsPCEnabled, and as false if it was never set.
  const { IsChildProfile, PCRatings, ...others } = isRecord(attributes) ? attributes : {};
  return {
    ...profile,
    attributes: { ...others, IsPCEnabled: IsChildProfile ?? false, PCRatings: limitsToJson(PCRatings) },
  };
}

function attributesFromJson({ IsPCEnabled, PCRatings, ...others }: JsonRecord): JsonRecord {
  return { ...others, IsChildProfile: IsPCEnabled, PCRatings: limitsFromJson(PCRatings) };
}
