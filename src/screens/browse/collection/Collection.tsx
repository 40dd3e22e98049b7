import { useMemo } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen, isTablet } from '../../../platform/flags';
import { CollectionGrid } from './CollectionGrid';
import { CollectionList } from './CollectionList';
import type { CollectionProps } from './collectionView';
import { ListRoom } from './ListRoom';
import { SelectionContext } from './SelectionContext';

/** Fills the room that is left on its screen: with tiles on big screens, and with rows on touch. */
export function Collection<Item extends MediaObject>({
  emptyMessage,
  selection,
  isForBrowsing = false,
  showEpisodeTitle,
  hideProgress,
  isOnNow,
  revision,
  hide,
  ...list
}: CollectionProps<Item>) {
  const look = useMemo(
    () => ({ showEpisodeTitle, hideProgress, isOnNow, revision, hide }),
    [showEpisodeTitle, hideProgress, isOnNow, revision, hide],
  );
  const Form = isBigScreen || (isTablet && isForBrowsing) ? CollectionGrid : CollectionList;
  return (
    <SelectionContext value={selection}>
      <ListRoom
        emptyMessage={emptyMessage}
        // Tiles have placeholders.
        isWaiting={Form === CollectionList && list.items.length === 0 && !list.header}
        renderList={(size) => <Form {...list} {...size} look={look} isSelecting={selection !== undefined} />}
      />
    </SelectionContext>
  );
}
