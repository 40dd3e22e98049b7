import type { ReactElement, ReactNode } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import { isBigScreen } from '../../../platform/flags';
import { zorvanLazy } from '../zorvanLazy';
import type { Row } from './Row';

export interface GridProps<Item = unknown>
  extends Pick<
    Row<Item>,
    'items' | 'renderPlaceholder' | 'renderFocused' | 'selectedIndex' | 'isSameItem' | 'onPress'
  > {
  /** With its texts, and without the gaps. */
  readonly itemSize: Size;
  /** What the focus ring surrounds; the whole item without it. */
  readonly frameSize?: Size;
  /** Between two columns, which spread over the whole width as far as the most allows. */
  readonly minimumSpacing?: number;
  readonly maximumSpacing?: number;
  readonly rowSpacing?: number;
  /** Of the part of the screen that it fills; touch screens take the height from the layout around it. */
  readonly width?: number;
  readonly height?: number;
  /** The margin on each side. The screen's own without it. */
  readonly inset?: number;
  /** Scrolls along above the items. On big screens it is exactly as high as `headerHeight`, and nothing in it can be pressed. */
  readonly header?: ReactNode;
  readonly headerHeight?: number;
  readonly focusOnAppear?: boolean;
  /** Must be stable, as what it draws is drawn again with a new one. `column` is the item's index in `useItemPlace`. */
  renderItem(item: Item, column: number): ReactElement;
  /** The grid is about to show that many items. May be called again and again. */
  onItemsNeeded?(count: number): void;
  /** Told soon after each move, and without an index when the focus has left. Must not render. */
  onFocusMove?(index?: number): void;
  /** Told once the keys rest. */
  onFocusRest?(item?: Item): void;
}

const LazyGrid = zorvanLazy<GridProps>(
  isBigScreen
    ? async () => (await import('./GridGrosso')).GridGrosso
    : async () => (await import('./GridPiccolo')).GridPiccolo,
  null,
);

/** Equal items in as many columns as fit. Another list, such as the same in another order, wants another `key`. */
export const Grid = LazyGrid as <Item>(props: GridProps<Item>) => ReactElement;
