import type { ContentObject } from './ContentObject';
import type { MediaObject } from './MediaObject';
import type { EntitlementState } from './mediaTypes';
import type { BaseMetadata } from './metadata';

/** A game: on demand like a title, or what a live event shows. */
export interface SportEventObject extends MediaObject {
  readonly metadata: BaseMetadata;
  readonly entitlementState: EntitlementState;
  readonly contents: readonly ContentObject[];
  readonly featured: boolean;
  readonly postponed: boolean;
}

/** Streamed once at a set time, outside the line-up. */
export interface LiveEventObject extends MediaObject {
  readonly metadata: BaseMetadata;
  readonly entitlementState: EntitlementState;
  readonly start: Date;
  readonly end: Date;
  readonly isNow: boolean;
  readonly event: SportEventObject | null;
}

export interface LiveEventsStatuses {
  readonly events: ReadonlyMap<string, { readonly isLive: boolean }>;
  /** In milliseconds; 0 when the back office names none. */
  readonly nextUpdateDelay: number;
}
