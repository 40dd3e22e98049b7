import type { Configuration } from '../../app/config/Configuration';
import type { ChannelObject } from '../../model/media/ChannelObject';

export interface Viewer {
  /** Absent until somebody has been chosen to watch. */
  readonly profileId: string | undefined;
  readonly profileName: string;
  /** The account's own, such as its consents, is kept with its main profile. */
  readonly mainProfileId: string | undefined;
  /** Nobody is signed in: the device keeps what an account would hold. */
  readonly isGuest: boolean;
  /** Absent where the account has no record of the device. */
  readonly deviceId: string | undefined;
  /** Parental control is off, or set to let it through. Never before there is a profile. */
  readonly showsAdultContent: boolean;
}

export interface LineUp {
  /** All channels of the account with their numbers, in the order of the back office. */
  getAllChannels(): Promise<readonly ChannelObject[]>;
  /** Of those that have been loaded. */
  getSortedChannelsIds(): readonly string[];
  getChannelById(id: string): ChannelObject | undefined;
}

export interface PaymentFacts {
  /** Until then, records take every price for one that the account can't pay. Never rejects. */
  waitForMethods(): Promise<void>;
}

/**
 * What adapters know of the rest of the application. They ask at each use and keep nothing: another viewer may watch by
 * the next request. Only the line-up may have to be waited for.
 */
export interface AdapterContext {
  readonly settings: Configuration;
  /** Of the interface, such as "en". */
  readonly language: string;
  readonly viewer: Viewer;
  readonly lineUp: LineUp;
  readonly payment: PaymentFacts;
}

export let adapterContext: AdapterContext;

export function bindAdapterContext(context: AdapterContext): void {
  adapterContext = context;
}
