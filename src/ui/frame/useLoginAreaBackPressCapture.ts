import { keyboardApi } from '../kit/input/keyboardApi';
import { useBackPressCapture } from '../kit/input/useBackPressCapture';
import type { BackListener } from '../kit/input/ZorvanBackHandler';
import { useAnyModalVisible } from '../kit/modal/useAnyModalVisible';

/** For the steps of a sign-in, which Back cancels. An open keyboard or popup has the press for itself. */
export function useLoginAreaBackPressCapture(handler: BackListener): void {
  const isModalVisible = useAnyModalVisible();
  useBackPressCapture((press) => !isModalVisible && !keyboardApi.isKeyboardFocused() && handler(press));
}
