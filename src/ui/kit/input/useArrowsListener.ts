import { useLayoutEffect } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl } from '../../foundation/hooks/useRtl';
import { useIsScreenFocused } from '../../foundation/navigation/useIsScreenFocused';
import { nativeActionEmitter } from './nativeActionEmitter';
import type { Direction, KeyState, NativeActionEvent } from './nativeActions';
import { defaultNavigationKeyState, reverseHorizontalDirection } from './nativeActions';

export interface ArrowsListenerOptions {
  readonly active?: boolean;
  readonly keyState?: KeyState;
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
  { active = true, keyState = defaultNavigationKeyState, ignoreRtl }: ArrowsListenerOptions = {},
): void {
  const isMirrored = useRtl() && !ignoreRtl;
  const isListening = useIsScreenFocused().isScreenFocused && active;
  const onArrow = useFunction((physical: Direction, event: NativeActionEvent) => {
    const direction = isMirrored ? reverseHorizontalDirection(physical) : physical;
    const isWanted = event.keyState === keyState && (directions === 'all' || directions.includes(direction));
    return isWanted && handler(direction, event);
  });
  // Before the paint: the next repeat of a held key may come before the ordinary effects have run.
  useLayoutEffect(() => (isListening ? nativeActionEmitter.onArrow(onArrow) : undefined), [isListening, onArrow]);
}
