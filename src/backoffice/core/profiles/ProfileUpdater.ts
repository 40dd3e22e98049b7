import { MWErrorType } from '../../../core/errorTypes';
import { KeyedQueue } from '../../../core/KeyedQueue';
import { Log } from '../../../core/log';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { deliverChange } from '../deliverChange';
import { retype } from '../retype';

export type ProfileChanges = Partial<ProfileProperties & Pick<ProfileData, 'avatarId'>>;

/**
 * An update carries all of a profile's settings, so two at once would undo each other. They take turns, and each
 * carries what those before it changed, which the profile of its caller didn't show yet.
 */
export class ProfileUpdater {
  private readonly turns = new KeyedQueue();
  private readonly acceptedMeanwhile = new Map<string, ProfileChanges>();

  constructor(private readonly send: (profile: ProfileData) => Promise<unknown>) {}

  update(profile: ProfileData, changes: ProfileChanges): Promise<void> {
    const { id } = profile;
    if (!this.turns.isBusy(id)) this.acceptedMeanwhile.delete(id);
    const deliver = deliverChange(this.send);
    return this.turns.run(id, async () => {
      const allChanges = { ...this.acceptedMeanwhile.get(id), ...withoutGaps(changes) };
      await deliver({ ...profile, ...allChanges }).catch((error: unknown) => {
        Log.error('ProfileUpdater', 'Error updating profile', id, error);
        throw retype(error, MWErrorType.ProfileUpdateFailure);
      });
      this.acceptedMeanwhile.set(id, allChanges);
    });
  }
}

function withoutGaps(changes: ProfileChanges): ProfileChanges {
  return Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined));
}
