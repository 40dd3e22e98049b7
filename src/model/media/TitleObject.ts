import { modelContext } from '../ModelContext';
import { isPCDisabled } from '../parental/PCPolicy';
import type { ContentObject } from './ContentObject';
import type { EventObject } from './EventObject';
import { MediaObject } from './MediaObject';
import { EntitlementState, MediaType, TitleType } from './mediaTypes';
import { BaseMetadata } from './metadata';
import { shareOf } from './progress';

/** A number is -1 where the back office gives none. */
export interface Episode {
  readonly seriesId: string;
  readonly seriesName: string;
  readonly seasonId: string;
  readonly seasonName: string;
  readonly seasonNumber: number;
  readonly title: string;
  readonly number: number;
}

/** A film, show, episode or trailer, or what a guide event airs. */
export class TitleObject extends MediaObject {
  contents: readonly ContentObject[] = [];
  entitlementState = EntitlementState.NotEntitled;
  /** The guide events that air it. */
  readonly events: EventObject[] = [];

  constructor(
    id = '',
    name = '',
    readonly type = TitleType.UNKNOWN,
    readonly metadata = new BaseMetadata(),
    readonly episode: Episode | null = null,
    readonly downloadable = false,
    readonly language = '',
  ) {
    super(id, name);
  }

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  get progress(): number {
    return this.isViewedCompletely ? 1 : shareOf(this.bookmark, this.metadata.duration);
  }

  getType(): MediaType {
    return MediaType.Title;
  }

  getPlayable(): ContentObject | undefined {
    return this.contents.find((content) => content.isAllowed());
  }

  override isBlocked(): boolean {
    if (!isPCDisabled() && modelContext.currentProfile?.blockUnratedMovies && !this.hasRatings()) return true;
    return super.isBlocked();
  }
}
