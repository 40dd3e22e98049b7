import { modelContext } from '../ModelContext';
import { PCPolicy } from '../parental/PCPolicy';
import type { PCRating } from '../parental/ratings';
import type { Picture } from '../pictures/Picture';
import type { MediaType } from './mediaTypes';
import type { Playable } from './Playable';

/** Built by a back-office adapter and shared by reference. Its checks answer for the moment at which they are asked. */
export abstract class MediaObject {
  /** The position in its list, such as the number of an episode; -1 when there is none. */
  ordinal = -1;
  /** What only the adapter that built the record knows about. */
  readonly customProperties: Record<string, unknown> = {};
  pictures: readonly Picture[] = [];
  pcRatings: readonly PCRating[] = [];
  /** In seconds. */
  bookmark = 0;
  isViewedCompletely = false;
  isAdult = false;
  /** The content source, for a back office that has several. */
  vendor = '';

  constructor(
    readonly id: string,
    readonly name: string,
  ) {}

  abstract getType(): MediaType;

  abstract getPlayable(): Playable | undefined;

  isPlayAllowed(): boolean {
    return this.getPlayable() !== undefined;
  }

  equals(other: MediaObject | null | undefined): boolean {
    return other?.id === this.id && other.getType() === this.getType();
  }

  hasRatings(): boolean {
    return this.pcRatings.length > 0;
  }

  isBlocked(): boolean {
    const profile = modelContext.currentProfile;
    if (!profile) return true;
    if (profile.isPCEnabled) return this.isAdult || PCPolicy.getInstance().isBlocked(profile, this.pcRatings);
    return profile.protectAdultContent && this.isAdult;
  }

  toString(): string {
    return `${this.getType()} "${this.id}" "${this.name}"`;
  }
}
