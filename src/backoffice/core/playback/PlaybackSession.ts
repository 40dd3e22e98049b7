import { EventEmitter } from '../../../core/EventEmitter';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { ContentManager } from '../../../model/media/mediaTypes';
import type { SessionTerminationReason } from './playbackSessionEvents';
import { PlaybackSessionEvent } from './playbackSessionEvents';

export interface PlaybackSessionEvents {
  [PlaybackSessionEvent.SessionError]: [error: MWError];
  [PlaybackSessionEvent.DRMNeedsRenewal]: [];
}

/** A member is absent where the back office says nothing. */
export interface PlaybackLimitations {
  readonly allowPause?: boolean;
  readonly allowSkipForward?: boolean;
  readonly allowSkipBackward?: boolean;
  readonly allowFastForward?: boolean;
  readonly allowRewind?: boolean;
}

/** What the licence request needs beyond the settings, as for a partner's content. It may hold tokens: don't log it. */
export interface DrmAsset {
  readonly drmType?: string;
  /** Of the licence server. */
  readonly url?: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly customParameters?: Readonly<Record<string, string>>;
}

export interface PlaybackAsset {
  readonly url: string;
  readonly drmAsset?: DrmAsset;
  /** For the licence server. A secret: keep it out of the log. */
  ticket?: string;
  /** In milliseconds since the epoch. */
  ticketExpiration?: number;
  readonly streamId?: string;
  readonly isAdvertisement?: boolean;
  readonly playbackLimitations?: PlaybackLimitations;
  readonly transactionType?: string;
  readonly managedBy?: ContentManager;
}

/** A session as a back office answers it. */
export interface PlaybackSessionData {
  readonly id: string;
  readonly assets: readonly PlaybackAsset[];
}

/** The right to play something, with its addresses. As it stands, it is known to no back office. */
export class PlaybackSession extends EventEmitter<PlaybackSessionEvents> {
  private currentAsset = 0;

  constructor(
    readonly id: string,
    readonly assets: readonly PlaybackAsset[],
  ) {
    super();
  }

  /** The player has started it. */
  initialize(): void {}

  /** Its ticket was renewed. */
  refresh(): void {}

  async terminate(_reason: SessionTerminationReason): Promise<void> {
    this.clear();
  }

  getCurrentAssetNumber(): number {
    return this.currentAsset;
  }

  getCurrentAsset(): PlaybackAsset {
    return this.getAsset(this.currentAsset);
  }

  getAsset(index: number): PlaybackAsset {
    const asset = this.assets[index];
    if (!asset) throw new MWError(MWErrorType.PlaybackSessionNoAsset, `The session has no asset ${index}`);
    return asset;
  }
}
