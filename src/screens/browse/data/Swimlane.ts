import type { MediaObject } from '../../../model/media/MediaObject';

export enum SwimlaneItemType {
  Default = 'default',
  Vertical = 'vertical',
}

/** A row of tiles as it is at one moment. A change makes a new record. */
export interface Swimlane {
  readonly id: string;
  readonly title: string;
  readonly itemType: SwimlaneItemType;
  /** Its programmes stand for their channels: one that ends gives its place to the next. */
  readonly isOnNow: boolean;
  /** Empty while the row is loading. Later pages are appended; a list of the viewer's own is replaced when it changes. */
  readonly items: readonly MediaObject[];
  /** Grows when the same items must be drawn again, such as after their locks have changed. */
  readonly revision?: number;
}
