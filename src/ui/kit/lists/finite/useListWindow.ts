import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { motion } from '../../../foundation/dimensions';
import { useTimer } from '../../../foundation/hooks/useTimer';
import type { FiniteListController } from './FiniteListController';
import type { FiniteListItem } from './finiteListProps';

const REST_MS = 2 * motion.regularMs;

/**
 * The entries to mount: those within two lengths of the view. Mounting is too dear for a key, so the window follows
 * when the keys rest, and sooner only if the view would leave the entries that are near it.
 */
export function useListWindow<Item extends FiniteListItem>(list: FiniteListController<Item>) {
  const entries = useSyncExternalStore(list.subscribe, () => list.entries);
  const length = useSyncExternalStore(list.subscribe, () => list.viewLength);
  const [offset, setOffset] = useState(list.offset);
  const { setTimer } = useTimer();

  useLayoutEffect(() => {
    const catchUp = () => setOffset(list.offset);
    const follow = () => (Math.abs(list.offset - offset) > length ? catchUp() : setTimer(catchUp, REST_MS));
    follow();
    return list.subscribe(follow);
  }, [list, offset, length, setTimer]);

  return entries.flatMap((entry, index) => {
    const distance = Math.max(offset - entry.mainAxisEnd, entry.mainAxisPosition - offset - length);
    return distance <= 2 * length ? [{ entry, index, nearViewPort: distance <= length }] : [];
  });
}
