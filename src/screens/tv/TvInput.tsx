import type { TouchEvent } from 'react';
import { memo, useRef } from 'react';
import { isBigScreen } from '../../platform/flags';
import { View } from '../../ui/foundation/elements/View';
import { useSTBMenuState } from '../../ui/foundation/navigation/useSTBMenu';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { isHoverIntended } from '../../ui/kit/focus/pointer';
import { Interactive } from '../../ui/kit/Interactive';
import { KeyState, NativeActions } from '../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../ui/kit/input/useNativeActionListener';
import { useAnyModalVisible } from '../../ui/kit/modal/useAnyModalVisible';
import type { ZapStep } from '../player/tune/findNeighbour';

const SWIPE_DISTANCE = 48;

interface TvInputProps {
  /** A message with buttons stands in place of the picture, and has the focus. */
  readonly isCovered: boolean;
  readonly onZap: (step: ZapStep, isRepeat?: boolean) => void;
  readonly onZapKeyRelease: () => void;
  readonly onShowOverlay: () => void;
  readonly onToggleOverlay: () => void;
}

const styles = createStyles({ swipeArea: { touchAction: 'none' } });

function useZapKey(
  action: NativeActions,
  step: ZapStep,
  { active, onZap, onZapKeyRelease }: Pick<TvInputProps, 'onZap' | 'onZapKeyRelease'> & { readonly active: boolean },
): void {
  useNativeActionListener(action, ({ isRepeat }) => onZap(step, isRepeat), { active, keyState: KeyState.KeyDown });
  useNativeActionListener(action, onZapKeyRelease, { active, keyState: KeyState.KeyUp });
}

function BigScreenForm({ isCovered, onZap, onZapKeyRelease, onShowOverlay, onToggleOverlay }: TvInputProps) {
  const isMenuFocused = useSTBMenuState()?.hasFocus ?? false;
  const active = !useAnyModalVisible() && !isMenuFocused;
  const options = { active, keyState: KeyState.KeyDown };
  const zapping = { active, onZap, onZapKeyRelease };
  useZapKey(NativeActions.Up, 1, zapping);
  useZapKey(NativeActions.PageUp, 1, zapping);
  useZapKey(NativeActions.Down, -1, zapping);
  useZapKey(NativeActions.PageDown, -1, zapping);
  useNativeActionListener(NativeActions.Left, onShowOverlay, options);
  useNativeActionListener(NativeActions.Right, onShowOverlay, options);

  if (isCovered) return null;
  return (
    <View style={defaultStyles.fill} onMouseMove={(event) => isHoverIntended(event) && onShowOverlay()}>
      <Interactive testID="player_surface" style={defaultStyles.fill} onPress={onToggleOverlay} />
    </View>
  );
}

function TouchForm({ onZap, onToggleOverlay }: TvInputProps) {
  const startY = useRef(0);
  const yOf = ({ changedTouches }: TouchEvent<HTMLElement>) => changedTouches[0]?.pageY ?? 0;
  return (
    <View
      testID="player_surface"
      style={[defaultStyles.fill, styles.swipeArea]}
      onClick={onToggleOverlay}
      onTouchStart={(event) => {
        startY.current = yOf(event);
      }}
      onTouchEnd={(event) => {
        const risen = startY.current - yOf(event);
        if (Math.abs(risen) >= SWIPE_DISTANCE) onZap(risen > 0 ? 1 : -1);
      }}
    />
  );
}

/** Lies over the picture, and turns keys or gestures into the viewer's wishes. */
export const TvInput = memo(isBigScreen ? BigScreenForm : TouchForm);
