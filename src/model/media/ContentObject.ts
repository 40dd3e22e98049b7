import { modelContext } from '../ModelContext';
import type { ContentManager } from './mediaTypes';
import { EntitlementState, PlayableType } from './mediaTypes';
import type { Playable } from './Playable';
import type { ProductObject } from './ProductObject';

/** One encoding of a title or of a guide event's replay, with the viewer's right to it. */
export class ContentObject implements Playable {
  /** In seconds. */
  duration = 0;
  entitlementEnd?: Date;
  firstAvailability?: Date;
  lastAvailability?: Date;
  contentManager?: ContentManager;

  constructor(
    readonly id: string,
    readonly products: readonly ProductObject[] = [],
    public entitlementState = EntitlementState.NotEntitled,
  ) {}

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  isAllowed(): boolean {
    const { entitlementEnd, firstAvailability, lastAvailability } = this;
    if (!this.isEntitled || !entitlementEnd || !firstAvailability || !lastAvailability) return false;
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
