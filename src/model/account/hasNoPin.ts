import { PinState } from './profile';

/** One of its own, that is. */
export function hasNoPin({ pinState }: { readonly pinState?: PinState }): boolean {
  return pinState === PinState.ProfilePinNotSet || pinState === PinState.DefaultPin;
}
