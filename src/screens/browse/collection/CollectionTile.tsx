import { createContext, useContext } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { SwimlaneItemType } from '../data/Swimlane';
import { MobileMediaTile } from '../list/MobileMediaTile';
import { MediaTile } from '../tiles/MediaTile';
import { selectionOverlays } from '../tiles/selectionOverlays';

/** A `Selection` of whatever the list holds. */
interface ItemSelection {
  canSelect(item: MediaObject): boolean;
  isSelected(item: MediaObject): boolean;
}

/** What is selected, while the viewer selects. Tiles read it by themselves, so that a change draws only them. */
export const SelectionContext = createContext<ItemSelection | undefined>(undefined);

interface GridTileProps {
  readonly media: MediaObject;
  readonly index: number;
  readonly showEpisodeTitle?: boolean;
}

export function CollectionGridTile(props: GridTileProps) {
  const selection = useContext(SelectionContext);
  return (
    <MediaTile
      {...props}
      itemType={SwimlaneItemType.Default}
      hideProgress
      overlay={
        selection?.canSelect(props.media)
          ? selectionOverlays[selection.isSelected(props.media) ? 'checked' : 'unchecked']
          : undefined
      }
    />
  );
}

interface ListTileProps extends Omit<GridTileProps, 'index'> {
  readonly onPress: () => void;
  readonly onSelect: () => void;
}

export function CollectionListTile({ media, showEpisodeTitle, onPress, onSelect }: ListTileProps) {
  const selection = useContext(SelectionContext);
  return (
    <MobileMediaTile
      media={media}
      showEpisodeTitle={showEpisodeTitle}
      isChecked={selection?.isSelected(media)}
      onCheck={selection?.canSelect(media) ? onSelect : undefined}
      onPress={onPress}
    />
  );
}
