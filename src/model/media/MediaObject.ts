import { modelContext } from '../ModelContext';
import { isPCDisabled, PCPolicy } from '../parental/PCPolicy';
import type { PCRating } from '../parental/ratings';
import { saysUnrated } from '../parental/ratings';
import { unlockedMedia } from '../parental/UnlockedMedia';
import type { Picture } from '../pictures/Picture';
import type { CustomProperties } from './CustomProperties';
import type { MediaType } from './mediaTypes';
import { NONE } from './none';
import type { Playable } from './Playable';

const NO_PROPERTIES: CustomProperties = {};

/** Built by a back-office adapter and shared by reference. Its checks answer for the moment at which they are asked. */
export abstract class MediaObject {
  /** The position in its list, such as the number of an episode; -1 when there is none. */
  ordinal = -1;
  /** Replaced, never changed: the copies of a record share it. */
  customProperties = NO_PROPERTIES;
  pictures: readonly Picture[] = NONE;
  pcRatings: readonly PCRating[] = NONE;
  /** In seconds. */
  bookmark = 0;
  isViewedCompletely = false;
  lastViewDate?: Date;
  isAdult = false;
  /** The content source, for a back office that has several. */
  vendor = '';

  constructor(
    readonly id: string,
    readonly name: string,
  ) {}

  get isOnWatchList(): boolean {
    return modelContext.currentProfile?.isOnWatchList(this) ?? false;
  }

  abstract getType(): MediaType;

  abstract getPlayable(): Playable | undefined;

  isPartiallyViewed(): boolean {
    return !this.isViewedCompletely && this.bookmark > 0;
  }

  isPlayAllowed(): boolean {
    return this.getPlayable() !== undefined;
  }

  isAllowedOnWatchList(): boolean {
    const { enabledWatchlist, isWatchListOnDemandOnly } = modelContext.configuration;
    return enabledWatchlist && (!isWatchListOnDemandOnly || this.vendor !== '');
  }

  equals(other: MediaObject | null | undefined): boolean {
    return other?.id === this.id && other.getType() === this.getType();
  }

  hasRatings(): boolean {
    return this.pcRatings.some(({ value }) => !saysUnrated(value));
  }

  /** For the current profile, and until a PIN opens it. */
  isBlocked(): boolean {
    return this.isRestricted() && !unlockedMedia.has(this);
  }

  /** Whether parental control forbids it, whatever a PIN has opened. */
  isRestricted(): boolean {
    const profile = modelContext.currentProfile;
    if (!profile) return true;
    if (isPCDisabled()) return profile.protectAdultContent && this.isAdult;
    return this.isAdult || PCPolicy.getInstance().isBlocked(profile, this.pcRatings);
  }

  /** Shows at once, before the back office has heard of it. */
  setLocalBookmark(seconds: number): void {
    this.bookmark = seconds;
  }

  toString(): string {
    return `${this.getType()} "${this.id}" "${this.name}"`;
  }
}
