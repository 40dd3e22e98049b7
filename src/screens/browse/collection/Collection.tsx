import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen, isTablet } from '../../../platform/flags';
import { useFocusLeaf } from '../../../ui/kit/focus/useFocusLeaf';
import { CollectionGrid } from './CollectionGrid';
import { CollectionList } from './CollectionList';
import type { CollectionProps } from './collectionView';
import { ListRoom } from './ListRoom';
import { SelectionContext } from './SelectionContext';

/** Fills the room that is left on its screen: with tiles on big screens, and with rows on touch. */
export function Collection<Item extends MediaObject>({
  emptyNotice,
  selection,
  isForBrowsing = false,
  showEpisodeTitle,
  hideProgress,
  isOnNow,
  revision,
  hide,
  focusOnAppear = false,
  ...list
}: CollectionProps<Item>) {
  const look = useMemo(
    () => ({ showEpisodeTitle, hideProgress, isOnNow, revision, hide }),
    [showEpisodeTitle, hideProgress, isOnNow, revision, hide],
  );
  const [isAwaited, setIsAwaited] = useState(focusOnAppear);
  const Form = isBigScreen || (isTablet && isForBrowsing) ? CollectionGrid : CollectionList;
  return (
    <SelectionContext value={selection}>
      {isAwaited && !emptyNotice && <FocusHolder onLeft={() => setIsAwaited(false)} />}
      <ListRoom
        emptyNotice={emptyNotice}
        // Tiles have placeholders.
        isWaiting={Form === CollectionList && list.items.length === 0 && !list.header}
        renderList={(size) => (
          <Form {...list} {...size} look={look} isSelecting={selection !== undefined} focusOnAppear={isAwaited} />
        )}
      />
    </SelectionContext>
  );
}

/** Has the focus until the list can take it. Whoever leads it elsewhere meanwhile is not called back. */
function FocusHolder({ onLeft }: { readonly onLeft: () => void }) {
  const place = useRef<HTMLDivElement>(null);
  const leaf = useFocusLeaf(place, { onFocusChange: (hasFocus) => hasFocus || onLeft() });
  useLayoutEffect(() => void leaf.forceFocus(), [leaf]);
  return <div ref={place} />;
}
