import type { ReactElement, ReactNode } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import type { LinesView } from './Lines';
import { Lines } from './Lines';
import type { Row } from './Row';
import { useLines } from './useLines';

interface Heading {
  readonly element: ReactNode;
  readonly height: number;
}

export interface ListProps<Item>
  extends LinesView,
    Pick<Row<Item>, 'items' | 'renderPlaceholder' | 'renderFocused' | 'selectedIndex' | 'isSameItem' | 'onPress'> {
  readonly spacing?: number;
  /** Of a placeholder without an item. */
  getItemHeight(item?: Item): number;
  /** Stands above the item, such as the season that begins with it. The focus passes it by. */
  getHeading?(item: Item, index: number): Heading | undefined;
  /** Must be stable, because a new one draws all items again. The item is as wide as the list between its margins. */
  renderItem(item: Item): ReactElement;
  /** Told once the keys rest. */
  onFocusRest?(item?: Item): void;
}

/** Items one below the other, each as high as it says. */
export function List<Item>(props: ListProps<Item>) {
  const { size } = useScreenInfo();
  const { width = size.width, height = size.height, inset = dimensions.screen.container.paddingHorizontal } = props;
  const { spacing = dimensions.margins.medium, getItemHeight, getHeading } = props;
  const itemWidth = width - 2 * inset;
  const placeholderHeight = getItemHeight();
  const describeLine = useFunction((item: Item | undefined, index: number): Partial<Row<Item>> => {
    const itemHeight = getItemHeight(item);
    const heading = item === undefined ? undefined : getHeading?.(item, index);
    const headerHeight = heading?.height ?? 0;
    return {
      frameSize: { width: itemWidth, height: itemHeight },
      header: heading?.element,
      headerHeight,
      height: headerHeight + itemHeight + spacing,
    };
  });
  const lines = useLines<Item>({
    ...props,
    columnCount: 1,
    itemWidth,
    frameSize: { width: itemWidth, height: placeholderHeight },
    lineHeight: placeholderHeight + spacing,
    height,
    describeLine,
  });
  return <Lines {...props} lines={lines} columnCount={1} width={width} height={height} inset={inset} />;
}
