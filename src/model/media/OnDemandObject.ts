import { modelContext } from '../ModelContext';
import { isPCDisabled } from '../parental/PCPolicy';
import type { Content } from './Content';
import type { CtaRange } from './Cta';
import { isTitle } from './guards';
import { MediaObject } from './MediaObject';
import { EntitlementState, TitleType } from './mediaTypes';
import type { BaseMetadata } from './metadata';
import { NONE } from './none';
import type { PreviewObject } from './PreviewObject';
import { shareOf } from './progress';
import type { TitleObject } from './TitleObject';

/** Nobody has rated it, and the viewer may watch no such film. What only airs counts as a programme. */
export function isUnratedAndLocked(film: MediaObject): boolean {
  const { blockUnratedEvents = false, blockUnratedMovies = false } = modelContext.currentProfile ?? {};
  const isProgramme = isTitle(film) && film.type === TitleType.EPG && film.contents.length === 0;
  return (isProgramme ? blockUnratedEvents : blockUnratedMovies) && !film.hasRatings() && !isPCDisabled();
}

/** What titles and games have in common: contents that can be bought, rented, downloaded and resumed. */
export abstract class OnDemandObject extends MediaObject {
  abstract readonly metadata: BaseMetadata;
  /** The back office lets whoever is entitled download it. */
  abstract readonly downloadable: boolean;
  contents: readonly Content[] = NONE;
  entitlementState = EntitlementState.NotEntitled;
  trailers: readonly TitleObject[] = NONE;
  previews: readonly PreviewObject[] = NONE;
  /** Ordered by their start. */
  ctaRanges: readonly CtaRange[] = NONE;
  excludedFromContinueWatching = false;
  contentProvider?: string;

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  get isDownloadable(): boolean {
    return this.downloadable && this.isEntitled;
  }

  get progress(): number {
    return this.isViewedCompletely ? 1 : shareOf(this.bookmark, this.metadata.duration);
  }

  getPlayable(): Content | undefined {
    return this.contents.find((content) => content.isAllowed());
  }

  override isRestricted(): boolean {
    return isUnratedAndLocked(this) || super.isRestricted();
  }

  /** The latest among its contents. */
  rentalEnd(): Date | undefined {
    let latest: Date | undefined;
    for (const content of this.contents) {
      const end = content.rentalEnd();
      if (end && (!latest || end > latest)) latest = end;
    }
    return latest;
  }
}
