/*
 * Builds a row of named boxes for trying out row layout and focus without real media.
 * createSampleRow works out the sizes and SampleItem draws one box at the place that useItemPlace
 * gives it. Pressing an item goes to the action log.
 */
import type { Size } from '../../model/pictures/Picture';
import { RowTitle } from '../../screens/browse/tiles/RowTitle';
import { swimlaneHeaderHeight } from '../../screens/browse/tiles/tileDimensions';
import { dimensions } from '../../ui/foundation/dimensions';
import type { Row } from '../../ui/kit/rows/Row';
import { useItemPlace } from '../../ui/kit/rows/useItemPlace';
import { action } from './actionLog';
import { countTo } from './SampleTile';
import '../../screens/browse/tiles/tiles.css';

const { margins, radius } = dimensions;

const logPress = (name: string) => action('onPress')(name);

interface SampleItemProps extends Pick<Row, 'itemWidth' | 'frameSize'> {
  readonly name: string;
  readonly index: number;
}

export function SampleItem({ name, index, itemWidth, frameSize }: SampleItemProps) {
  // The place is spread after the look and before the frame size, so where they set the same
  // property the frame size wins.
  const place = useItemPlace(index, itemWidth);
  const look = { borderRadius: radius.large, background: 'var(--placeholder)', color: 'var(--text)', border: 0 };
  return (
    <button
      type="button"
      tabIndex={-1}
      data-index={index}
      data-testid={name}
      style={{ ...look, ...place, ...frameSize }}
    >
      {name}
    </button>
  );
}

/** A row of plain boxes with a name. */
export function createSampleRow(id: string, frameSize: Size, count: number, header?: string): Row<string> {
  // The step from one item to the next is the box and its gap, while frameSize is the box alone.
  const itemWidth = frameSize.width + margins.medium;
  // An empty header counts as none: no height is kept for it and no title is drawn.
  const headerHeight = header ? swimlaneHeaderHeight : 0;
  return {
    id,
    items: countTo(count).map((number) => `${id} ${number}`),
    header: header && <RowTitle>{header}</RowTitle>,
    headerHeight,
    height: headerHeight + frameSize.height + margins.xLarge,
    itemWidth,
    frameSize,
    // Keyed by position, so a box is reused when another name takes its index.
    renderItem: (name, index) => (
      <SampleItem key={index} name={name} index={index} itemWidth={itemWidth} frameSize={frameSize} />
    ),
    // Names hold the row's ID and a number, so comparing them as strings is enough.
    isSameItem: (name, other) => name === other,
    onPress: logPress,
  };
}
