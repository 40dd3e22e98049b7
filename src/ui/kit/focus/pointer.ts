import { keyboardApi } from '../input/keyboardApi';

type Move = Pick<MouseEvent, 'movementX' | 'movementY'>;

/** Browsers also report a move when content slides under a resting pointer. */
export const hasMoved = ({ movementX, movementY }: Move): boolean => movementX !== 0 || movementY !== 0;

/** Whether a mouse move should take the focus to what is under it. A nudge must not end the viewer's typing. */
export const isHoverIntended = (move: Move): boolean => hasMoved(move) && !keyboardApi.isKeyboardFocused();

/** A click that a key caused counts no presses, and a finger's says what it is where the engine is new enough. */
export function isMousePressEvent(event: Event): boolean {
  const { detail, pointerType = 'mouse' } = event as Partial<PointerEvent>;
  return Boolean(detail) && pointerType === 'mouse';
}

/** Older engines don't tell. */
export function isTouchPressEvent(event: Event): boolean {
  return (event as Partial<PointerEvent>).pointerType === 'touch';
}
