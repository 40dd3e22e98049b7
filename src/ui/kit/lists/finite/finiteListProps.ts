import type { ReactNode } from 'react';
import type { Size } from '../../../../model/pictures/Picture';
import type { StyleProp } from '../../../foundation/elements/style';
import type { DataFetcherFactory } from '../../../foundation/paging/DataSource';
import type { Direction } from '../../input/nativeActions';
import type { NavArrowInsets } from '../NavArrow';

export enum ListMode {
  Default = 0,
  /** Holds the focused item in the middle and wraps around, unless it is told otherwise. */
  Carousel = 1,
}

export enum ScrollMode {
  /** The items move under a focus that stands still. */
  Fixed = 0,
  /** The focus moves, and the items turn a page when it reaches an edge. */
  Page = 1,
}

export enum PerpendicularNavigationDirection {
  Start = 0,
  End = 1,
}

/** A record, or a plain value such as the season that begins here. An entry may come more than once. */
export type FiniteListItem = { readonly id: string } | string | number;

export function idOf(item: FiniteListItem | undefined): string | number | undefined {
  return typeof item === 'object' ? item.id : item;
}

export interface ItemLayout extends Size {
  /** Across a horizontal list. */
  readonly top?: number;
  /** Across a vertical list, from the side where reading starts. */
  readonly left?: number;
}

export interface PlaceholderInfo {
  readonly focused: boolean;
  readonly size: Size;
  /** In sight or soon to be: the time to fetch a picture. */
  readonly nearViewPort: boolean;
}

export interface ItemInfo<Item> extends PlaceholderInfo {
  readonly item: Item;
  readonly selected: boolean;
}

export interface NavigationArrowInfo {
  readonly direction: Direction;
  readonly onPress: () => void;
  readonly insets?: NavArrowInsets;
  readonly maxItemDimensions: Size;
  readonly horizontal: boolean;
}

export interface FiniteListProps<Item extends FiniteListItem> {
  readonly debugName?: string;
  /** It must give the list a size: the items take no room. */
  readonly style?: StyleProp;
  readonly horizontal?: boolean;
  readonly dataFetcherFactory: DataFetcherFactory<Item>;
  readonly itemsPerPage?: number;
  /** How long a new factory must stay before the list reads it, in milliseconds. */
  readonly dataRefreshDebounceDelay?: number;
  /** Is asked without an item for the size of a placeholder. */
  readonly getItemLayout: (item?: Item) => ItemLayout;
  readonly renderItem: (info: ItemInfo<Item>) => ReactNode;
  readonly renderPlaceholder?: (info: PlaceholderInfo) => ReactNode;
  readonly isItemFocusable?: (item: Item) => boolean;
  /** The list opens at the first such item, and goes there again whenever this is another function. */
  readonly isItemSelected?: (item: Item) => boolean;
  /** Where the focused item begins. With `ScrollMode.Page` it is the distance that the focus keeps from both edges. */
  readonly fixedFocusPosition?: number;
  readonly scrollMode?: ScrollMode;
  readonly listMode?: ListMode;
  readonly wrapAround?: boolean;
  readonly focusOnAppear?: boolean;
  readonly focusPriority?: number;
  readonly onPress?: (item: Item) => void;
  readonly onFocusChange?: (item: Item) => void;
  /** Once for each source, with the item at which the list stands. */
  readonly onDataAvailable?: (item: Item) => void;
  /** The focus then leaves the list that way, if there is anything to go to. */
  readonly onPerpendicularNavigation?: (item: Item, direction: PerpendicularNavigationDirection) => void;
  readonly showNavigationArrows?: boolean;
  readonly navigationArrowsInsets?: NavArrowInsets;
  readonly renderNavigationArrow?: (info: NavigationArrowInfo) => ReactNode;
}
