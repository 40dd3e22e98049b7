import type { Account } from '../accounts';
import { PROFILE_RATING_LIMIT, RATING_AUTHORITY } from '../catalogue/assets';
import type { JsonRecord } from '../server/request';

export interface Device {
  readonly uid: string;
  readonly name: string;
  readonly externalNotificationSystemDeviceId?: string;
}

export interface Profile {
  /** As it goes on the wire. */
  json: JsonRecord;
  /** Seconds by asset, the last watched last. */
  readonly bookmarks: Map<string, number>;
}

/** What the back office remembers of one account, for as long as the operator runs. */
export class Household {
  readonly profiles = new Map<string, Profile>();
  readonly devices = new Map<string, Device>();
  /** When each running stream was last heard of. */
  readonly streams = new Map<string, number>();
  private ticketCount = 0;

  constructor(readonly account: Account) {
    const id = `${account.id}-main`;
    const attributes = {
      UILanguage: account.language,
      // The name of the switch for parental control, whoever the profile belongs to.
      IsChildProfile: true,
      PCRatings: { [RATING_AUTHORITY]: PROFILE_RATING_LIMIT },
    };
    const json = { id, main: true, name: account.profileName, requiresPin: false, attributes };
    this.profiles.set(id, { json, bookmarks: new Map() });
  }

  issueStreamId(): string {
    return this.streamIdOf(++this.ticketCount);
  }

  /** Told by its number: a list of the ids would grow with every zap. */
  hasIssued(streamId: string): boolean {
    const number = Number(/[1-9]\d*$/.exec(streamId)?.[0]);
    return number <= this.ticketCount && streamId === this.streamIdOf(number);
  }

  private streamIdOf(number: number): string {
    return `${this.account.id}-stream-${number}`;
  }
}
