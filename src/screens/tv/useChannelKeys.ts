import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useSTBMenuState } from '../../ui/foundation/navigation/useSTBMenu';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { isPress, KeyState, NativeActions } from '../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../ui/kit/input/useNativeActionListener';
import { useAnyModalVisible } from '../../ui/kit/modal/useAnyModalVisible';
import type { ZapStep } from '../player/tune/findNeighbour';
import type { Television } from './Television';
import { useTypedChannel } from './useTypedChannel';

/** The keys that lead to another channel, whatever has the focus. Answers the number as far as it has been typed. */
export function useChannelKeys(television: Television, hasNotice: boolean) {
  const { isInPast, zap, endZap } = television;
  const number = useTypedChannel(television);
  const { isScreenFocused } = useIsScreenFocused();
  const isMenuFocused = useSTBMenuState()?.hasFocus ?? false;
  const keyDown = { keyState: KeyState.KeyDown, active: !useAnyModalVisible() && !isMenuFocused };
  useNativeActionListener(NativeActions.PageUp, ({ isRepeat }) => zap(1, isRepeat), keyDown);
  useNativeActionListener(NativeActions.PageDown, ({ isRepeat }) => zap(-1, isRepeat), keyDown);
  // The buttons of a notice stand side by side, and have no use for these.
  const keyOverNotice = { ...keyDown, active: keyDown.active && hasNotice };
  const stepFromNotice = (step: ZapStep, isRepeat?: boolean) => isInPast() || zap(step, isRepeat);
  useNativeActionListener(NativeActions.Up, ({ isRepeat }) => stepFromNotice(1, isRepeat), keyOverNotice);
  useNativeActionListener(NativeActions.Down, ({ isRepeat }) => stepFromNotice(-1, isRepeat), keyOverNotice);
  useEventListener('NativeActionEvent', (event) => isPress(event) && endZap(), nativeActionEmitter, isScreenFocused);
  return number;
}
