import type { ComponentType, ReactElement, ReactNode, Ref } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import type { ZorvanScrollViewProps } from './scrollViewProps';

export interface FlatListHandle {
  scrollToOffset(target: { readonly offset: number; readonly animated?: boolean }): void;
  /** With `viewPosition` 0 the item stands at the start of the view, with 0.5 in its middle, with 1 at its end. */
  scrollToIndex(target: { readonly index: number; readonly animated?: boolean; readonly viewPosition?: number }): void;
  scrollToEnd(options?: { readonly animated?: boolean }): void;
}

export type ListPart = ComponentType | ReactElement | null;

export interface ZorvanFlatListProps<Item> extends Omit<ZorvanScrollViewProps, 'ref' | 'children'> {
  readonly data: readonly Item[] | null | undefined;
  /**
   * An item is drawn again only when this function, the item, its index or `extraData` changes. It takes its room in
   * the list: what is placed absolutely needs a `View` of the item's own around it.
   */
  readonly renderItem: (info: { readonly item: Item; readonly index: number }) => ReactNode;
  readonly keyExtractor?: (item: Item, index: number) => string;
  readonly extraData?: unknown;
  readonly numColumns?: number;
  readonly columnWrapperStyle?: StyleProp;
  /** For each row, with its separator. Without it rows are measured, and those never mounted are estimated. */
  readonly getItemLayout?: (data: readonly Item[], index: number) => { readonly length: number };
  readonly initialScrollIndex?: number;
  readonly initialNumToRender?: number;
  readonly maxToRenderPerBatch?: number;
  /** Once each time the end comes near, and again when the data grows and its end is still near. */
  readonly onEndReached?: () => void;
  /** How near the end counts, in lengths of the view. */
  readonly onEndReachedThreshold?: number;
  /** Shows a spinner at the start of the list. */
  readonly refreshing?: boolean;
  readonly ItemSeparatorComponent?: ListPart;
  readonly ListEmptyComponent?: ListPart;
  readonly ListHeaderComponent?: ListPart;
  readonly ListHeaderComponentStyle?: StyleProp;
  readonly ListFooterComponent?: ListPart;
  readonly ListFooterComponentStyle?: StyleProp;
  readonly ref?: Ref<FlatListHandle>;
}
