import { modelContext } from '../ModelContext';
import { isPCDisabled } from '../parental/PCPolicy';
import type { ContentObject } from './ContentObject';
import { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';
import type { Playable } from './Playable';
import type { ProductObject } from './ProductObject';
import { shareOf } from './progress';
import { TitleObject } from './TitleObject';

/** One airing of a title on a channel. */
export class EventObject extends MediaObject {
  /** The contents that replay it. */
  tstvContents: readonly ContentObject[] | null = null;
  isLiveBroadcast = false;
  isPPV = false;
  isFast = false;
  products?: readonly ProductObject[];

  constructor(
    id: string,
    name = '',
    readonly title = new TitleObject(),
    readonly start = new Date(0),
    readonly end = new Date(0),
    readonly channelId = '',
    readonly language = '',
  ) {
    super(id, name);
  }

  get isPast(): boolean {
    return this.end.getTime() < modelContext.nowMs();
  }

  /** Both ends are included. */
  get isNow(): boolean {
    return !this.isPast && !this.isFuture;
  }

  get isFuture(): boolean {
    return this.start.getTime() > modelContext.nowMs();
  }

  /** The share that has been aired, while it is on. */
  get progress(): number {
    const startMs = this.start.getTime();
    return this.isNow ? shareOf(modelContext.nowMs() - startMs, this.end.getTime() - startMs) : 0;
  }

  get hasTstv(): boolean {
    return !this.isPPV && this.isPlayAllowed();
  }

  getType(): MediaType {
    return MediaType.Event;
  }

  getPlayable(): Playable | undefined {
    return this.isPPV ? this.findBoughtChannel() : this.findLongestReplay();
  }

  override isPlayAllowed(): boolean {
    return (this.isPPV || modelContext.catalog.isChannelEntitled(this.channelId)) && super.isPlayAllowed();
  }

  override isBlocked(): boolean {
    if (isPCDisabled()) return super.isBlocked();
    if (modelContext.catalog.getChannelById(this.channelId)?.isBlocked()) return true;
    if (modelContext.currentProfile?.blockUnratedEvents && !this.hasRatings()) return true;
    return super.isBlocked();
  }

  override toString(): string {
    return `${super.toString()} on "${this.channelId}"`;
  }

  private findBoughtChannel(): Playable | undefined {
    const channel = modelContext.catalog.getChannelById(this.channelId);
    const isBought = this.products?.some((product) => product.isPPV && product.isAllowed());
    return channel?.isPPV && isBought && this.isNow ? channel : undefined;
  }

  private findLongestReplay(): ContentObject | undefined {
    let longest: ContentObject | undefined;
    let latestEndMs = -Infinity;
    for (const content of this.tstvContents ?? []) {
      for (const product of content.products) {
        const endMs = product.relationEnd?.getTime() ?? Infinity;
        if (endMs > latestEndMs && product.isAllowed() && product.isInRelationWindow) {
          longest = content;
          latestEndMs = endMs;
        }
      }
    }
    return longest;
  }
}
