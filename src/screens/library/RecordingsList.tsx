import type { ReactNode } from 'react';
import { useCallback } from 'react';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { isTablet } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { laterDimensions } from '../../ui/foundation/laterDimensions';
import { Grid } from '../../ui/kit/rows/Grid';
import { useItemPlace } from '../../ui/kit/rows/useItemPlace';
import { RecordingListTile } from './RecordingTile';
import type { RecordingsFormProps } from './recordingsView';

const { margins, screen } = dimensions;
const inset = screen.container.paddingHorizontal;
const itemHeight = laterDimensions.pictures.mobileTile.default.height + 2 * margins.large;
/** A tablet that lies on its side has room for two columns. */
const LEAST_COLUMN_WIDTH = 440;

const isSameItem = (recording: RecordingObject, other: RecordingObject) => recording.equals(other);

/** On touch screens, where each recording has its texts beside the picture, and a box of its own to select it. */
export function RecordingsList({ recordings, isInsideFolder, width, ...props }: RecordingsFormProps) {
  const room = width - 2 * inset;
  const hasTwoColumns = isTablet && room >= 2 * LEAST_COLUMN_WIDTH + margins.xxLarge;
  const itemWidth = hasTwoColumns ? (room - margins.xxLarge) / 2 : room;
  const onPress = useFunction(props.onPress);
  const onSelect = useFunction(props.onSelect);
  const renderItem = useCallback(
    (recording: RecordingObject, column: number) => (
      <ListPlace key={column} column={column} width={itemWidth}>
        <RecordingListTile recording={recording} isFolderTile={isInsideFolder} onPress={onPress} onSelect={onSelect} />
      </ListPlace>
    ),
    [itemWidth, isInsideFolder, onPress, onSelect],
  );
  return (
    <Grid
      width={width}
      height={props.height}
      inset={inset}
      items={recordings}
      itemSize={{ width: itemWidth, height: itemHeight }}
      minimumSpacing={hasTwoColumns ? margins.xxLarge : 0}
      rowSpacing={0}
      renderItem={renderItem}
      isSameItem={isSameItem}
      onPress={onPress}
      onItemsNeeded={props.onItemsNeeded}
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
