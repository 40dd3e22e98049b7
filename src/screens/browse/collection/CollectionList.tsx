import { useCallback, useContext, useState } from 'react';
import { Log } from '../../../core/log';
import { doNothing } from '../../../core/stableDefaults';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { ports } from '../../../ui/frame/ports';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { MobileMediaTile } from '../list/MobileMediaTile';
import type { MediaMoreActionsPopupProps } from '../popups/MediaMoreActionsPopup';
import type { MediaTileProps } from '../tiles/mediaTileProps';
import { selectionOverlays } from '../tiles/selectionOverlays';
import type { CollectionFormProps, TileLook } from './collectionView';
import { SelectionContext } from './SelectionContext';
import { TouchList } from './TouchList';

const MediaMoreActionsPopup = zorvanLazy<MediaMoreActionsPopupProps>(
  async () => (await import('../popups/MediaMoreActionsPopup')).MediaMoreActionsPopup,
  null,
);

/** A tap opens an item, also while several are chosen by their boxes, unless it has none. */
export function CollectionList(props: CollectionFormProps) {
  const { look, contentLocation, hasPlayButtons, hasMoreActions, ...list } = props;
  const navigation = useNavigation();
  const [menuItem, setMenuItem] = useState<MediaObject>();
  const onPress = useFunction((media: MediaObject) => list.onPress(media));
  const onSelect = useFunction((media: MediaObject) => list.onSelect?.(media));
  const play = useFunction((media: MediaObject, bookmarkHandling?: BookmarkHandling) => {
    ports
      .play({ navigation, media, contentLocation, bookmarkHandling })
      .catch((error) => Log.error('CollectionList', error));
  });
  const renderTile = useCallback(
    (media: MediaObject) => (
      <ListTile
        {...look}
        media={media}
        contentLocation={contentLocation}
        onPress={onPress}
        onSelect={onSelect}
        onStartPlayback={hasPlayButtons ? play : undefined}
        onMoreActionsPress={hasMoreActions ? setMenuItem : undefined}
      />
    ),
    [look, contentLocation, hasPlayButtons, hasMoreActions, onPress, onSelect, play],
  );
  return (
    <>
      <TouchList {...list} renderTile={renderTile} onPress={onPress} />
      {menuItem && (
        <MediaMoreActionsPopup
          media={menuItem}
          onMoreInfo={onPress}
          onPlay={play}
          onClose={() => setMenuItem(undefined)}
        />
      )}
    </>
  );
}

interface ListTileProps extends TileLook, Pick<MediaTileProps, 'media' | 'contentLocation'> {
  readonly onPress: (media: MediaObject) => void;
  readonly onSelect: (media: MediaObject) => void;
  readonly onStartPlayback?: (media: MediaObject) => void;
  readonly onMoreActionsPress?: (media: MediaObject) => void;
}

function ListTile({ onSelect, ...props }: ListTileProps) {
  const { media } = props;
  const selection = useContext(SelectionContext);
  const canSelect = selection?.canSelect(media);
  const isUnavailable = canSelect === false;
  return (
    <MobileMediaTile
      {...props}
      isChecked={selection?.isSelected(media)}
      onCheck={canSelect ? () => onSelect(media) : undefined}
      overlay={isUnavailable && selectionOverlays.unavailable}
      onPress={isUnavailable ? doNothing : props.onPress}
    />
  );
}
