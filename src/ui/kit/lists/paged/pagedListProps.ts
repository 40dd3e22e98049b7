import type { ReactNode } from 'react';
import type { StyleProp } from '../../../foundation/elements/style';
import type { ArrowButtonTheme } from '../../controls/ArrowButtonTheme';

export interface PagedListItem {
  readonly id: string | number;
}

export interface PagedListItemInfo<Item> {
  readonly item: Item;
  readonly index: number;
  readonly firstVisibleItemIndex: number;
  /** On big screens the tile must call it when it gets the focus. */
  readonly onFocus?: () => void;
}

export interface PagedListProps<Item extends PagedListItem> {
  readonly items: readonly Item[];
  /** It is brought into sight. */
  readonly selectedItemId?: Item['id'];
  readonly visibleItems: number;
  readonly tileWidth: number;
  /** The gap between two tiles, which they must keep themselves. */
  readonly tileMargin: number;
  readonly style?: StyleProp;
  readonly renderItem: (info: PagedListItemInfo<Item>) => ReactNode;
  readonly bottomComponent?: ReactNode;
  readonly onFirstVisibleItemIndexChanged?: (index: number) => void;
  /** This one and the following are for big screens only. */
  readonly tileHeight: number;
  /** With the room for the arrows. */
  readonly containerWidth: number;
  readonly embeddedInPopup?: boolean;
  readonly arrowButtonTheme?: ArrowButtonTheme;
  readonly arrowMargin?: number;
}
