import type { RefObject } from 'react';
import { useLayoutEffect, useRef } from 'react';
import { isIOS } from '../../platform/flags';
import { animate } from '../../ui/foundation/animation/browserMotion';
import { motion } from '../../ui/foundation/dimensions';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useRtlSign } from '../../ui/foundation/hooks/useRtl';

export enum Entrance {
  /** It is there from the beginning, and moves only when Back brings it back. */
  None = 'none',
  /** From the side that reading goes on to. Back brings a screen from the other one. */
  Slide = 'slide',
}

const TRAVEL = 48;

/**
 * On Apple's phones and tablets a screen with an `entrance` moves in when it is opened and when Back returns to it. It
 * takes taps from the first frame on. Answers the screen's reference.
 */
export function useEntrance(isInFront: boolean, entrance?: Entrance): RefObject<HTMLElement | null> {
  const screen = useRef<HTMLElement>(null);
  const hasBeenSeen = useRef(false);
  const forward = useRtlSign() * TRAVEL;
  const enter = useFunction(() => {
    const isReturn = hasBeenSeen.current;
    hasBeenSeen.current = true;
    if (!screen.current || (entrance === Entrance.None && !isReturn)) return;
    const start = { opacity: isReturn ? 0.4 : 0, transform: `translateX(${isReturn ? -forward : forward}px)` };
    const timing = { duration: motion.regularMs, easing: motion.easeOut };
    animate(screen.current, [start, { opacity: 1, transform: 'none' }], timing);
  });
  useLayoutEffect(() => {
    if (isIOS && entrance && isInFront) enter();
  }, [isInFront, entrance, enter]);
  return screen;
}
