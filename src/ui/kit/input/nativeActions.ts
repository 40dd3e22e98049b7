/** The values leave the device in usage reports: never change one. */
export enum NativeActions {
  Up = 'up',
  Down = 'down',
  Left = 'left',
  Right = 'right',
  Ok = 'ok',
  Back = 'back',
  /** Also the remote control's "channel up". */
  PageUp = 'page_up',
  /** Also the remote control's "channel down". */
  PageDown = 'page_down',
}

export enum Direction {
  Up = 'up',
  Down = 'down',
  Left = 'left',
  Right = 'right',
}

export enum KeyState {
  KeyDown = 'down',
  KeyUp = 'up',
}

/** Arrows act when pressed, and again with each repeat. */
export const defaultNavigationKeyState = KeyState.KeyDown;

export interface NativeActionEvent {
  readonly action: NativeActions;
  readonly keyState: KeyState;
  /** The key is being held. A move that follows from it should skip its transition. */
  readonly isRepeat: boolean;
}

const DIRECTIONS: { readonly [Action in NativeActions]?: Direction } = {
  [NativeActions.Up]: Direction.Up,
  [NativeActions.Down]: Direction.Down,
  [NativeActions.Left]: Direction.Left,
  [NativeActions.Right]: Direction.Right,
};

export function findDirection(action: NativeActions): Direction | undefined {
  return DIRECTIONS[action];
}

export function reverseHorizontalDirection(direction: Direction): Direction {
  if (direction === Direction.Left) return Direction.Right;
  return direction === Direction.Right ? Direction.Left : direction;
}
