import type { Component } from '../../../cms/Page';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ContentLocation } from '../../../playback/playerEvents';
import type { RowAction } from '../../../ui/kit/rows/Row';

export enum SwimlaneItemType {
  Default = 'default',
  Vertical = 'vertical',
  Tall = 'tall',
}

/** A row of tiles as it is at one moment. A change makes a new record. */
export interface Swimlane<Item = MediaObject> {
  readonly id: string;
  readonly title: string;
  /** What the row shows, on a page of the content service. */
  readonly component?: Component;
  readonly itemType: SwimlaneItemType;
  /** Its programmes stand for their channels: one that ends gives its place to the next. */
  readonly isOnNow: boolean;
  /** Its channels are the programmes that are on. */
  readonly showsProgrammes?: boolean;
  /** A press plays the item instead of telling about it. */
  readonly isPlayedDirectly?: boolean;
  /** Episodes are called by their own titles, not by that of their series. */
  readonly showEpisodeTitle?: boolean;
  /** Leads to the full list that this row is the beginning of. */
  readonly showAll?: RowAction;
  /** Empty while the row is loading. Later pages are appended; a list of the viewer's own is replaced when it changes. */
  readonly items: readonly Item[];
  /** The list goes on behind them, and can be asked for more. */
  readonly hasMore?: boolean;
  /** Grows when the same items must be drawn again, such as after their locks have changed. */
  readonly revision?: number;
  /** Leaves an item out from now on, such as a live event that has ended. */
  hide?(item: Item): void;
}

/** The row's name for whoever opens or plays one of its items. Its title on screen may name what the viewer has watched. */
export function getContentLocation({ component, title }: Pick<Swimlane, 'component' | 'title'>): string {
  return component?.title || title || ContentLocation.Other;
}
