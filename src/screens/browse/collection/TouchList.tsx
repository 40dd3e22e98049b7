import type { ReactNode } from 'react';
import { useCallback } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Size } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { Grid } from '../../../ui/kit/rows/Grid';
import type { LinesView } from '../../../ui/kit/rows/Lines';
import { useItemPlace } from '../../../ui/kit/rows/useItemPlace';

const { margins, screen } = dimensions;
const inset = screen.container.paddingHorizontal;
/** Beside the small picture of a phone there are up to five lines of text. */
const itemHeight = Math.max(laterDimensions.pictures.mobileTile.default.height + 2 * margins.large, 112);

const isSameItem = (item: MediaObject, other: MediaObject) => item.equals(other);

interface TouchListProps<Item> extends Size, Pick<LinesView, 'header' | 'hasMore' | 'onItemsNeeded'> {
  readonly items: readonly Item[];
  /** Another function draws all of them anew. */
  readonly renderTile: (item: Item) => ReactNode;
  readonly onPress: (item: Item) => void;
}

/** On touch screens, where each item has its texts beside the picture, and a box of its own to select it. */
export function TouchList<Item extends MediaObject>({ width, renderTile, ...props }: TouchListProps<Item>) {
  const itemWidth = width - 2 * inset;
  const renderItem = useCallback(
    (item: Item, column: number) => (
      <ListPlace key={column} column={column} width={itemWidth}>
        {renderTile(item)}
      </ListPlace>
    ),
    [itemWidth, renderTile],
  );
  return (
    <Grid
      {...props}
      width={width}
      inset={inset}
      itemSize={{ width: itemWidth, height: itemHeight }}
      minimumSpacing={0}
      rowSpacing={0}
      renderItem={renderItem}
      isSameItem={isSameItem}
      onPress={useFunction(props.onPress)}
    />
  );
}

interface ListPlaceProps {
  readonly column: number;
  readonly width: number;
  readonly children: ReactNode;
}

function ListPlace({ column, width, children }: ListPlaceProps) {
  return (
    <div className="list-place" style={{ ...useItemPlace(column, width), width, height: itemHeight }}>
      {children}
    </div>
  );
}
