import { modelContext } from '../ModelContext';
import { MediaObject } from './MediaObject';
import { MediaType, PlayableType } from './mediaTypes';
import type { Playable } from './Playable';
import type { ProductObject } from './ProductObject';

export interface Location {
  /** Empty when the address comes with a playback session. */
  readonly url: string;
  /** A broadcast stream that can also be played over the network. */
  readonly fallback: boolean;
}

export interface PPVRange {
  readonly start: Date;
  readonly end: Date;
  readonly product: ProductObject;
}

/** The `lcn` of a channel that has no number. */
export const NO_CHANNEL_NUMBER = -1;

/** A television or radio channel, and its own playable. */
export class ChannelObject extends MediaObject implements Playable {
  location: Location;
  isAvailableByPolicy = true;
  isSubscribed = true;
  isPPV = false;
  isVirtual = false;
  isRadio = false;
  /** Free, and paid for by advertising. */
  isFast = false;
  description?: string;
  genres?: readonly string[];
  ppvRanges?: readonly PPVRange[];

  constructor(
    id: string,
    name: string | undefined,
    readonly longName: string,
    /** The number that the viewer sees and types. */
    readonly lcn: number,
    url = '',
    fallback = false,
  ) {
    super(id, name ?? String(lcn));
    this.location = { url, fallback };
  }

  getType(): MediaType {
    return MediaType.Channel;
  }

  getPlayable(): Playable {
    return this;
  }

  /** The ratings of a channel are not weighed: those of its programmes are. */
  override isBlocked(): boolean {
    return modelContext.currentProfile?.isPCEnabled ? this.isAdult : super.isBlocked();
  }

  getId(): string {
    return this.id;
  }

  getPlayableType(): PlayableType {
    return PlayableType.Channel;
  }

  getUrl(): string {
    return this.location.url;
  }

  hasFallbackPlayback(): boolean {
    return this.location.fallback;
  }

  getContentManager(): undefined {
    return undefined;
  }

  isAllowed(): boolean {
    return !this.isPPV || (this.getCurrentPPVRanges()?.some((range) => range.product.isEntitled) ?? false);
  }

  getCurrentPPVRanges(): PPVRange[] | undefined {
    const nowMs = modelContext.nowMs();
    return this.ppvRanges?.filter(({ start, end }) => start.getTime() <= nowMs && nowMs <= end.getTime());
  }
}
