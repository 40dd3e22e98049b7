import type { ConsentState } from '../../src/model/account/customer';
import type { JsonRecord } from '../server/request';

export interface Bookmark {
  /** In seconds. */
  readonly progress: number;
  readonly seriesId?: string;
  readonly nextMediaId?: string;
  readonly isWatched: boolean;
  readonly viewedMs: number;
}

/** What the back office remembers of one viewer. In each list the latest entry is the last. */
export class Profile {
  /** By asset or recording. */
  readonly bookmarks = new Map<string, Bookmark>();
  /** Taken off the list of the begun until played again. A position stays, and an episode that is next has none. */
  readonly hidden = new Set<string>();
  readonly watchList = new Set<string>();
  readonly favouriteChannels = new Set<string>();
  /** The main profile has that of the account: ask the household. */
  pin?: string;
  /** By name. */
  readonly consents = new Map<string, { version: string; status: ConsentState; date: string }>();

  /** `json` is the profile as the back office answers it. */
  constructor(public json: JsonRecord) {}

  keepBookmark(assetId: string, bookmark: Bookmark): void {
    // Taken out first, so that it moves to the end.
    this.bookmarks.delete(assetId);
    this.bookmarks.set(assetId, bookmark);
    this.hidden.delete(assetId);
  }
}
