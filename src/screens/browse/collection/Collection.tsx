import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen, isTablet } from '../../../platform/flags';
import { NOWHERE, useFocusLeaf } from '../../../ui/kit/focus/useFocusLeaf';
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
  const [hold, setHold] = useState<'asked' | 'held' | 'over'>(focusOnAppear ? 'asked' : 'over');
  const Form = isBigScreen || (isTablet && isForBrowsing) ? CollectionGrid : CollectionList;
  return (
    <SelectionContext value={selection}>
      {hold !== 'over' && !emptyNotice && (
        <FocusHolder onFocusChange={(hasFocus) => setHold(hasFocus ? 'held' : 'over')} />
      )}
      <ListRoom
        emptyNotice={emptyNotice}
        // Tiles have placeholders.
        isWaiting={Form === CollectionList && list.items.length === 0 && !list.header}
        renderList={(size) => (
          <Form {...list} {...size} look={look} isSelecting={selection !== undefined} focusOnAppear={hold === 'held'} />
        )}
      />
    </SelectionContext>
  );
}

/**
 * Has the focus until the list can take it. Whoever leads it elsewhere meanwhile is not called back. Under a popup it gets
 * the focus only when that closes, and the list may be there by then: no arrow leads to what nobody sees.
 */
function FocusHolder({ onFocusChange }: { onFocusChange(hasFocus: boolean): void }) {
  const place = useRef<HTMLDivElement>(null);
  const measureExit = () => place.current?.getBoundingClientRect();
  const leaf = useFocusLeaf(NOWHERE, { onFocusChange, measureExit });
  useLayoutEffect(() => void leaf.forceFocus(), [leaf]);
  return <div ref={place} />;
}
