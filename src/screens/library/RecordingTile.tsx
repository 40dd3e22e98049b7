import { createContext, useContext } from 'react';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { Selection } from '../../ui/kit/selectors/selection/Selection';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { MobileMediaTile } from '../browse/list/MobileMediaTile';
import { MediaTile } from '../browse/tiles/MediaTile';
import { selectionOverlays } from '../browse/tiles/selectionOverlays';

/** What is selected, while the viewer selects. Tiles read it by themselves, so that a change draws only them. */
export const SelectionContext = createContext<Selection<RecordingObject> | undefined>(undefined);

interface GridTileProps {
  readonly recording: RecordingObject;
  readonly index: number;
  readonly isFolderTile?: boolean;
}

export function RecordingGridTile({ recording, index, isFolderTile }: GridTileProps) {
  const selection = useContext(SelectionContext);
  return (
    <MediaTile
      index={index}
      media={recording}
      itemType={SwimlaneItemType.Default}
      showEpisodeTitle={isFolderTile}
      hideProgress
      overlay={
        selection?.canSelect(recording)
          ? selectionOverlays[selection.isSelected(recording) ? 'checked' : 'unchecked']
          : undefined
      }
    />
  );
}

interface ListTileProps extends Omit<GridTileProps, 'index'> {
  readonly onPress: (recording: RecordingObject) => void;
  readonly onSelect: (recording: RecordingObject) => void;
}

export function RecordingListTile({ recording, isFolderTile, onPress, onSelect }: ListTileProps) {
  const selection = useContext(SelectionContext);
  return (
    <MobileMediaTile
      media={recording}
      showEpisodeTitle={isFolderTile}
      isChecked={selection?.isSelected(recording)}
      onCheck={selection?.canSelect(recording) ? () => onSelect(recording) : undefined}
      onPress={() => onPress(recording)}
    />
  );
}
