import { useMemo, useReducer } from 'react';
import { isLiveEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';

/** Leaves out live events that are over. The tiles of the list call `hide` when one ends. */
export function useWithoutEnded<Item extends MediaObject>(all: readonly Item[]) {
  const [endings, hide] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: an event that ends changes nothing else
  const items = useMemo(() => all.filter((item) => !(isLiveEvent(item) && item.isPast)), [all, endings]);
  return { items, hide };
}
