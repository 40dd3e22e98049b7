import { isTizen, isWebOS } from '../../platform/flags';
import { modelContext } from '../ModelContext';
import type { ContentManager } from './mediaTypes';
import { EntitlementState, PlayableType } from './mediaTypes';
import { NONE } from './none';
import type { Playable } from './Playable';
import type { Product } from './Product';

/** Under which outside systems know a content. */
export interface ExternalIds {
  readonly playbackId?: string;
  readonly ingestId?: string;
  readonly [system: string]: string | undefined;
}

export interface ExternalLink {
  readonly url: string;
  /** The name of the application that opens it. */
  readonly provider: string;
}

const NO_IDS: ExternalIds = {};

/**
 * One encoding of a title, a recording or a guide event's replay, with the viewer's right to it. How the viewer holds
 * it, each back office tells in its own way.
 */
export abstract class Content implements Playable {
  /** In seconds. */
  duration = 0;
  isAdult = false;
  /** In seconds: where playback should begin. */
  recommendedPlaybackOffset = 0;
  externalIds = NO_IDS;
  entitlementEnd?: Date;
  firstAvailability?: Date;
  lastAvailability?: Date;
  contentManager?: ContentManager;
  /** Set where another application plays it. */
  readonly externalLink?: ExternalLink;

  constructor(
    readonly id: string,
    public products: readonly Product[] = NONE,
    public entitlementState = EntitlementState.NotEntitled,
  ) {}

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  abstract isBought(): boolean;

  abstract isRented(): boolean;

  abstract rentalEnd(): Date | undefined;

  isAllowed(): boolean {
    const { entitlementEnd, firstAvailability, lastAvailability } = this;
    if (!this.isEntitled || !entitlementEnd || !firstAvailability || !lastAvailability) return false;
    // These televisions can't hand a link to another application.
    if (this.externalLink && (isTizen || isWebOS)) return false;
    const nowMs = modelContext.nowMs();
    return (
      firstAvailability.getTime() < nowMs && nowMs < Math.min(entitlementEnd.getTime(), lastAvailability.getTime())
    );
  }

  getId(): string {
    return this.id;
  }

  getPlayableType(): PlayableType {
    return PlayableType.Content;
  }

  getUrl(): string {
    return '';
  }

  hasFallbackPlayback(): boolean {
    return false;
  }

  getContentManager(): ContentManager | undefined {
    return this.contentManager;
  }
}
