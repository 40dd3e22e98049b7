import type { ProfileProperties } from '../account/profile';
import { PCChangeStatus } from './PCChangeStatus';

export enum PCPolicyEvent {
  Updated = 'Updated',
}

export interface PCChange {
  readonly pcChangeStatus: PCChangeStatus;
  /** The caches must be filled anew before anybody is told. */
  readonly forceRefresh: boolean;
}

type PCSwitches = Pick<ProfileProperties, 'isPCEnabled' | 'showAdultContent'>;

/** Having no profile differs from having any. */
export function isProfilePCChanged({ from, to }: { from?: PCSwitches | null; to?: PCSwitches | null }): boolean {
  if (from?.isPCEnabled !== to?.isPCEnabled) return true;
  return to?.isPCEnabled === true && from?.showAdultContent !== to.showAdultContent;
}

/** Nothing when the change of this property leaves every list as it is. */
export function getPCChangeStatusAfterProfilePropertiesChange(change: {
  readonly key: keyof ProfileProperties;
  readonly to: Pick<ProfileProperties, 'isPCEnabled'>;
}): PCChangeStatus | undefined {
  switch (change.key) {
    case 'isPCEnabled':
      return PCChangeStatus.NeedChange;
    case 'showAdultContent':
      return change.to.isPCEnabled ? PCChangeStatus.NeedChange : undefined;
    case 'protectAdultContent':
      return change.to.isPCEnabled ? undefined : PCChangeStatus.NeedRefresh;
    case 'yearOfBirth':
    case 'pcRatings':
    case 'blockUnratedEvents':
    case 'blockUnratedMovies':
      return change.to.isPCEnabled ? PCChangeStatus.NeedRefresh : undefined;
    default:
      return undefined;
  }
}
