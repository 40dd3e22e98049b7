import { keyboardApi } from '../input/keyboardApi';

/**
 * Whether a mouse move should take the focus to what is under it. Browsers also report a move when content slides
 * under a resting pointer, and a nudge of the mouse must not end the viewer's typing.
 */
export function isHoverIntended({ movementX, movementY }: Pick<MouseEvent, 'movementX' | 'movementY'>): boolean {
  return (movementX !== 0 || movementY !== 0) && !keyboardApi.isKeyboardFocused();
}

/** A click that a key caused counts no presses, and a finger's says what it is where the engine is new enough. */
export function isMousePressEvent(event: Event): boolean {
  const { detail, pointerType = 'mouse' } = event as Partial<PointerEvent>;
  return Boolean(detail) && pointerType === 'mouse';
}
