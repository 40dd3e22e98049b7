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
  /** The streams for which a ticket was issued. */
  readonly ticketedStreams = new Set<string>();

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
}
