import { Direction, NativeActions } from './nativeActions';

const DIRECTIONS: { readonly [Action in NativeActions]?: Direction } = {
  [NativeActions.Up]: Direction.Up,
  [NativeActions.Down]: Direction.Down,
  [NativeActions.Left]: Direction.Left,
  [NativeActions.Right]: Direction.Right,
};

export function findDirection(action: NativeActions): Direction | undefined {
  return DIRECTIONS[action];
}
