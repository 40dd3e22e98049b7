import type { ProfileCreation } from '../../backoffice/core/adapter/ProfileOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { ValidationError } from '../../core/errors';
import type { ProfileData, ProfileProperties } from '../../model/account/profile';

interface Try {
  /** What it has left behind, if that is known already. */
  readonly id?: string;
  readonly name?: string;
  /** The profiles that were there before it. */
  readonly earlierIds: readonly string[];
}

/**
 * Adds profiles to the account. A profile may be there although its creation has failed: the answer was lost, or only
 * its settings, such as its locks, were refused. Another try with the same record goes on with that one.
 */
export class ProfileCreator {
  private readonly failedTries = new WeakMap<object, Try>();

  async create(
    properties: Partial<ProfileProperties>,
    pin: string | undefined,
    known: readonly { readonly id: string }[],
  ): Promise<ProfileCreation> {
    const failedTry = this.failedTries.get(properties);
    const begun = failedTry && (await findBegun(failedTry));
    const earlierIds = failedTry?.earlierIds ?? known.map(({ id }) => id);
    let creation = await boProxy.bo.createProfile(properties, pin, begun);
    if (!creation.profileCreated && !(creation.error instanceof ValidationError)) {
      // Whoever gives up now would leave a child's profile without its limits.
      const found = await findBegun({ name: properties.name, earlierIds }).catch(() => undefined);
      if (found) creation = await boProxy.bo.createProfile(properties, pin, found);
    }
    // What was refused for its name may be the profile that somebody else has made under that name.
    const isOver = !creation.error || (!creation.profileCreated && creation.error instanceof ValidationError);
    if (isOver) this.failedTries.delete(properties);
    else this.failedTries.set(properties, { id: begun?.id, name: properties.name, earlierIds });
    return creation;
  }
}

async function findBegun({ id, name, earlierIds }: Try): Promise<ProfileData | undefined> {
  const profiles = await boProxy.bo.getProfiles();
  return profiles.find((profile) =>
    id ? profile.id === id : profile.name === name && !earlierIds.includes(profile.id),
  );
}
