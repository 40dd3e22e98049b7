import type { Ref } from 'react';
import { useImperativeHandle, useRef } from 'react';
import { View } from '../../ui/foundation/elements/View';
import { useRtl } from '../../ui/foundation/hooks/useRtl';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import type { FocusLeafHandle } from '../../ui/kit/focus/useFocusLeaf';
import { useFocusLeaf } from '../../ui/kit/focus/useFocusLeaf';
import { Direction } from '../../ui/kit/input/nativeActions';
import type { ZapStep } from '../player/tune/findNeighbour';

interface Props {
  /** What lies over it has the focus. */
  readonly isCovered: boolean;
  readonly isCursorHidden: boolean;
  readonly onZap: (step: ZapStep, isRepeat: boolean) => void;
  /** Forwards if true. */
  readonly onWind: (isForwards: boolean) => void;
  readonly onPress: () => void;
  readonly ref?: Ref<FocusLeafHandle>;
}

const styles = createStyles({ withoutCursor: { cursor: 'none' } });

/** The picture as the remote control knows it: up and down lead to other channels, left and right through the time. */
export function TvSurface({ isCovered, isCursorHidden, onZap, onWind, onPress, ref }: Props) {
  const view = useRef<HTMLElement>(null);
  const isRtl = useRtl();
  const leaf = useFocusLeaf(view, {
    disabled: isCovered,
    onPress,
    onFocusChange(isFocused) {
      if (isFocused) view.current?.setAttribute('data-focused', 'true');
      else view.current?.removeAttribute('data-focused');
    },
    onArrow(direction, isRepeat) {
      if (direction === Direction.Up || direction === Direction.Down)
        onZap(direction === Direction.Up ? 1 : -1, isRepeat);
      // Time runs to the right in every language.
      else if (!isRepeat) onWind((direction === Direction.Right) !== isRtl);
      return true;
    },
  });
  useImperativeHandle(ref, () => leaf, [leaf]);
  return (
    <View
      ref={view}
      testID="player_surface"
      style={[defaultStyles.fill, isCursorHidden && styles.withoutCursor]}
      onClick={onPress}
    />
  );
}
