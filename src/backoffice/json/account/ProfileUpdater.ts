import { MWErrorType } from '../../../core/errorTypes';
import { KeyedQueue } from '../../../core/KeyedQueue';
import { Log } from '../../../core/log';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { PinState } from '../../../model/account/profile';
import { deliverChange } from '../../core/deliverChange';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { retype } from '../../core/retype';
import { Vrx8Api } from '../../transport/Vrx8Api';
import type { Vrx8Requester } from '../../transport/Vrx8Requester';
import { extraDetailsFromProfileProperties } from '../mappers/profileMapper';

export type ProfileChanges = Partial<ProfileProperties & Pick<ProfileData, 'avatarId'>>;

/**
 * An update carries all of a profile's settings, so two at once would undo each other. They take turns, and each
 * carries what those before it changed, which the profile of its caller didn't show yet.
 */
export class ProfileUpdater {
  private readonly turns = new KeyedQueue();
  private readonly acceptedMeanwhile = new Map<string, ProfileChanges>();

  constructor(private readonly requester: Vrx8Requester) {}

  update(profile: ProfileData, changes: ProfileChanges): Promise<void> {
    const { id } = profile;
    if (!this.turns.isBusy(id)) this.acceptedMeanwhile.delete(id);
    const deliver = deliverChange((request: JsonRequest) => this.requester.sendRequest(request));
    return this.turns.run(id, async () => {
      const allChanges = { ...this.acceptedMeanwhile.get(id), ...withoutGaps(changes) };
      await this.send({ ...profile, ...allChanges }, deliver);
      this.acceptedMeanwhile.set(id, allChanges);
    });
  }

  private async send(profile: ProfileData, deliver: (request: JsonRequest) => Promise<void>): Promise<void> {
    const body = {
      name: profile.name,
      avatarUri: profile.avatarUri,
      avatarId: profile.avatarId || undefined,
      requiresPin: profile.pinState === PinState.ProfilePinRequired,
      attributes: extraDetailsFromProfileProperties(profile),
    };
    try {
      await deliver(Vrx8Api.updateProfile(profile.id, body));
    } catch (error) {
      Log.error('Vrx8Profiles', 'Error updating profile', profile.id, error);
      throw retype(error, MWErrorType.ProfileUpdateFailure);
    }
  }
}

function withoutGaps(changes: ProfileChanges): ProfileChanges {
  return Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined));
}
