import { compareArrays } from '../../core/lists';
import { mw } from '../../core/mw';
import type { MediaObject } from '../../model/media/MediaObject';
import { isPCMedia } from '../../model/parental/parentalControl';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { feedOf, useMirror } from '../../ui/foundation/mwHooks/useMirror';
import type { SearchState } from './Search';

type Lists = NonNullable<SearchState['lists']>;

const NOTHING: Lists = new Map();
const lockChanges = feedOf(() => mw.catalog, CatalogEvent.PCSettingsChanged);

/** What was found without what is locked, where the back office wants that gone until it is unlocked. */
export function useUnlockedLists({ lists = NOTHING }: SearchState): Lists {
  // A list that stays as it was leaves what is drawn of it alone.
  const held = useLazyValue(() => new WeakMap<readonly MediaObject[], readonly MediaObject[]>());
  const leaveOutLocked = (items: readonly MediaObject[]) => {
    const unlocked = items.filter((item) => !(isPCMedia(item) && item.isBlocked()));
    const former = held.get(items);
    if (former && compareArrays(former, unlocked)) return former;
    held.set(items, unlocked);
    return unlocked;
  };
  const read = () =>
    mw.configuration.lockedItemsHidden
      ? new Map([...lists].map(([name, items]) => [name, leaveOutLocked(items)] as const))
      : lists;
  const areEqual = (former: Lists, next: Lists) => compareArrays([...former.values()], [...next.values()]);
  return useMirror(lockChanges, read, { areEqual, inputs: [lists] });
}
