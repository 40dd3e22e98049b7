import { useLayoutEffect } from 'react';
import { useEventListener } from '../../foundation/hooks/useEventListener';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl } from '../../foundation/hooks/useRtl';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { nativeActionEmitter } from './nativeActionEmitter';
import type { Direction, KeyState, NativeActionEvent } from './nativeActions';
import { defaultNavigationKeyState, findDirection, reverseHorizontalDirection } from './nativeActions';

export interface ArrowsListenerOptions {
  readonly active?: boolean;
  readonly keyState?: KeyState;
  /** Swipes on the remote control's touch surface count as arrows. */
  readonly handleTVOSPanGesture?: boolean;
  /** Without it, Left and Right are swapped in a right-to-left layout. */
  readonly ignoreRtl?: boolean;
}

/**
 * Hears arrows before the focus engine does, wherever the focus is; silent while the screen is covered. The handler
 * answers true to keep the focus where it is.
 */
export function useArrowsListener(
  handler: (direction: Direction, event: NativeActionEvent) => unknown,
  directions: readonly Direction[] | 'all',
  { active = true, keyState = defaultNavigationKeyState, handleTVOSPanGesture, ignoreRtl }: ArrowsListenerOptions = {},
): void {
  const isMirrored = useRtl() && !ignoreRtl;
  const isListening = useIsScreenFocused().isScreenFocused && active;
  const deliver = (physical: Direction | undefined, event: NativeActionEvent) => {
    const direction = physical && isMirrored ? reverseHorizontalDirection(physical) : physical;
    return direction && (directions === 'all' || directions.includes(direction)) && handler(direction, event);
  };
  const onArrow = useFunction(
    (direction: Direction, event: NativeActionEvent) => event.keyState === keyState && deliver(direction, event),
  );
  // Before the paint: the next repeat of a held key may come before the ordinary effects have run.
  useLayoutEffect(() => (isListening ? nativeActionEmitter.onArrow(onArrow) : undefined), [isListening, onArrow]);

  const onSwipe = (event: NativeActionEvent) => void deliver(findDirection(event.action), event);
  useEventListener('swipe', onSwipe, nativeActionEmitter, isListening && handleTVOSPanGesture === true);
}
