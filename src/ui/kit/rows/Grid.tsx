import type { ReactElement, ReactNode } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import { dimensions } from '../../foundation/dimensions';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import { layOutColumns, shareOutColumns } from './gridColumns';
import type { LinesView } from './Lines';
import { Lines } from './Lines';
import type { Row } from './Row';
import { ItemScaleContext, ItemWidthContext } from './useItemPlace';
import { useLines } from './useLines';

export interface GridProps<Item>
  extends LinesView,
    Pick<
      Row<Item>,
      'items' | 'growth' | 'renderPlaceholder' | 'renderFocused' | 'selectedIndex' | 'isSameItem' | 'onPress'
    > {
  /** With its texts, and without the gaps. */
  readonly itemSize: Size;
  /** What the focus ring surrounds; the whole item without it. */
  readonly frameSize?: Size;
  /** Between two columns, which spread over the whole width as far as the most allows. */
  readonly minimumSpacing?: number;
  readonly maximumSpacing?: number;
  /** The items do, by `useItemSize`, with the least spacing between them. */
  readonly sharesWidth?: boolean;
  readonly rowSpacing?: number;
  /** Must be stable, because a new one draws all items again. `column` is the item's index in `useItemPlace`. */
  renderItem(item: Item, column: number): ReactElement;
  /** Told once the keys rest. */
  onFocusRest?(item?: Item): void;
}

/** Equal items in as many columns as fit. Another list, such as the same in another order, wants another `key`. */
export function Grid<Item>(props: GridProps<Item>) {
  const { size } = useScreenInfo();
  const { width = size.width, height = size.height, inset = dimensions.screen.container.paddingHorizontal } = props;
  const { items, itemSize, frameSize = itemSize, rowSpacing = dimensions.margins.large } = props;
  const { minimumSpacing, maximumSpacing, header } = props;
  const space = { width: width - 2 * inset, itemWidth: itemSize.width, minimumSpacing };
  const { columnCount, spacing, indent, scale } = props.sharesWidth
    ? shareOutColumns(space)
    : layOutColumns({ ...space, itemCount: items.length, maximumSpacing });
  const itemWidth = itemSize.width * scale + spacing;
  const lineHeight = itemSize.height + frameSize.height * (scale - 1) + rowSpacing;
  const lines = useLines<Item>({ ...props, columnCount, itemWidth, frameSize, lineHeight, height });
  return (
    <ItemScaleContext value={scale}>
      <ItemWidthContext value={itemWidth}>
        <Lines
          {...props}
          lines={lines}
          columnCount={columnCount}
          width={width}
          height={height}
          inset={inset + indent}
          header={header && <Unscaled>{header}</Unscaled>}
        />
      </ItemWidthContext>
    </ItemScaleContext>
  );
}

/** What stands above the items may have rows of its own. */
function Unscaled({ children }: { readonly children: ReactNode }) {
  return (
    <ItemScaleContext value={1}>
      <ItemWidthContext value={undefined}>{children}</ItemWidthContext>
    </ItemScaleContext>
  );
}
