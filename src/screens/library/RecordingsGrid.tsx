import { useCallback } from 'react';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { Grid } from '../../ui/kit/rows/Grid';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { PlaceholderTile } from '../browse/tiles/Tile';
import {
  getMediaTilePosterSize,
  getSwimlaneHeight,
  swimlaneHeaderHeight,
  tileDimensions,
} from '../browse/tiles/tileDimensions';
import { RecordingGridTile } from './RecordingTile';
import type { RecordingsFormProps } from './recordingsView';

const itemType = SwimlaneItemType.Default;
const frameSize = getMediaTilePosterSize(itemType);
const itemSize = { width: frameSize.width, height: getSwimlaneHeight(itemType) - swimlaneHeaderHeight };

const renderPlaceholder = (index: number) => <PlaceholderTile key={index} index={index} itemType={itemType} />;
const isSameItem = (recording: RecordingObject, other: RecordingObject) => recording.equals(other);

/** On big screens. OK opens a recording, or selects it while several are chosen. */
export function RecordingsGrid({
  recordings,
  selection,
  isInsideFolder,
  onSelect,
  onPress,
  ...props
}: RecordingsFormProps) {
  const renderItem = useCallback(
    (recording: RecordingObject, index: number) => (
      <RecordingGridTile key={index} recording={recording} index={index} isFolderTile={isInsideFolder} />
    ),
    [isInsideFolder],
  );
  return (
    <Grid
      {...props}
      items={recordings}
      itemSize={itemSize}
      frameSize={frameSize}
      minimumSpacing={tileDimensions.gap}
      rowSpacing={0}
      renderItem={renderItem}
      renderPlaceholder={renderPlaceholder}
      isSameItem={isSameItem}
      onPress={useFunction((recording: RecordingObject) => (selection ? onSelect : onPress)(recording))}
    />
  );
}
