import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { motion } from '../../../foundation/dimensions';
import { useLazyValue } from '../../../foundation/hooks/useLazyValue';
import { useTimer } from '../../../foundation/hooks/useTimer';
import { nativeActionEmitter } from '../../input/nativeActionEmitter';
import type { FiniteListController } from './FiniteListController';
import type { FiniteListItem } from './finiteListProps';

const REST_MS = 2 * motion.regularMs;
/** Lets the frame that answers the key pass. */
const FRAME_MS = 32;

/** How far from the view entries are mounted, and how near to it they may load pictures, in lengths of the view. */
const MOUNTED_LENGTHS = 2;
const NEAR_LENGTHS = 1.5;

/**
 * The entries to mount. Mounting is too dear for a key, so the window follows when the keys rest. Under a held key it
 * follows between two repeats, by a view at a time, and in the key itself only if a busy browser has run no timers and
 * the view would leave the entries that are near it.
 */
export function useListWindow<Item extends FiniteListItem>(list: FiniteListController<Item>) {
  const entries = useSyncExternalStore(list.subscribe, () => list.entries);
  const length = useSyncExternalStore(list.subscribe, () => list.viewLength);
  const [offset, setOffset] = useState(list.offset);
  const { setTimer } = useTimer();
  /** An entry keeps what it has loaded, so moving away from it renders nothing. */
  const approached = useLazyValue(() => new WeakSet<object>());

  useLayoutEffect(() => {
    let isAwaitingRest = false;
    let formerOffset = offset;
    const catchUp = () => {
      isAwaitingRest = false;
      setOffset(list.offset);
    };
    const awaitRest = () => {
      isAwaitingRest = true;
      setTimer(() => (nativeActionEmitter.isKeyHeld ? awaitRest() : catchUp()), REST_MS);
    };
    const follow = () => {
      const distance = Math.abs(list.offset - offset);
      const step = Math.abs(list.offset - formerOffset);
      formerOffset = list.offset;
      if (distance > NEAR_LENGTHS * length) catchUp();
      else if (distance + step > length) setTimer(catchUp, FRAME_MS);
      else if (!isAwaitingRest || !nativeActionEmitter.isKeyHeld) awaitRest();
    };
    follow();
    return list.subscribe(follow);
  }, [list, offset, length, setTimer]);

  return entries.flatMap((entry, index) => {
    const distance = Math.max(offset - entry.mainAxisEnd, entry.mainAxisPosition - offset - length);
    if (distance <= NEAR_LENGTHS * length) approached.add(entry);
    return distance <= MOUNTED_LENGTHS * length ? [{ entry, index, nearViewPort: approached.has(entry) }] : [];
  });
}
