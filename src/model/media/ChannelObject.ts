import { modelContext } from '../ModelContext';
import { isPCDisabled } from '../parental/PCPolicy';
import type { OngoingEventRecording } from '../recordings/recordingTypes';
import { MediaObject } from './MediaObject';
import type { SoftLinkType } from './mediaTypes';
import { MediaType, PlayableType } from './mediaTypes';
import type { Playable } from './Playable';
import type { Product } from './Product';
import type { TimeWindow } from './timeWindow';
import { isNowBetween } from './timeWindow';

/** Where the stream of a channel or an audio item is. */
export class Location {
  constructor(
    /** Empty when the address comes with a playback session. */
    readonly url = '',
    /** A broadcast stream that can also be played over the network. */
    readonly fallback = false,
  ) {}
}

/** The window in which a pay-per-view product applies. */
export interface PPVRange extends TimeWindow {
  readonly product: Product;
}

export interface SoftLink {
  readonly id: string;
  readonly type: SoftLinkType;
  readonly idType?: string;
}

/** The `lcn` of a channel that has no number. */
export const NO_CHANNEL_NUMBER = -1;

/** A television or radio channel, and its own playable. */
export class ChannelObject extends MediaObject implements Playable {
  location: Location;
  /** False while a policy of the back office withholds it. */
  isAvailableByPolicy = true;
  isSubscribed = true;
  isPPV = false;
  isNetworkRecordingAllowed = false;
  /** In minutes: how long after its start a past event may still be recorded. */
  recordingInThePastLimit = 0;
  ongoingEventRecording?: OngoingEventRecording;
  /** It has a soft link in place of a stream and a guide. */
  isVirtual = false;
  softlink?: SoftLink;
  isRadio = false;
  /** Free, and paid for by advertising. */
  isFast = false;
  description?: string;
  genres?: readonly string[];
  products?: readonly Product[];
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
    this.location = new Location(url, fallback);
  }

  get isFavorite(): boolean {
    return modelContext.currentProfile?.isFavoriteChannel(this.id) ?? false;
  }

  getType(): MediaType {
    return MediaType.Channel;
  }

  getPlayable(): Playable {
    return this;
  }

  /** The ratings of a channel are not weighed: those of its programmes are. */
  override isRestricted(): boolean {
    return modelContext.currentProfile && !isPCDisabled() ? this.isAdult : super.isRestricted();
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
    if (!this.isPPV) return true;
    return this.ppvRanges?.some((range) => range.product.isEntitled && isCurrent(range)) ?? false;
  }

  override toString(): string {
    return `${super.toString()} at ${this.lcn}`;
  }
}

function isCurrent({ start, end }: PPVRange): boolean {
  return isNowBetween(start, end);
}
