import { useCallback } from 'react';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { RecordingListTile } from './RecordingTile';
import type { RecordingsFormProps } from './recordingsView';
import { TouchList } from './TouchList';

export function RecordingsList({ recordings, isInsideFolder, width, height, ...props }: RecordingsFormProps) {
  const onPress = useFunction(props.onPress);
  const onSelect = useFunction(props.onSelect);
  const renderTile = useCallback(
    (recording: RecordingObject) => (
      <RecordingListTile recording={recording} isFolderTile={isInsideFolder} onPress={onPress} onSelect={onSelect} />
    ),
    [isInsideFolder, onPress, onSelect],
  );
  return (
    <TouchList
      width={width}
      height={height}
      items={recordings}
      renderTile={renderTile}
      onPress={onPress}
      onItemsNeeded={props.onItemsNeeded}
    />
  );
}
