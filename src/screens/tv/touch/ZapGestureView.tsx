import type { ReactNode } from 'react';
import { useLayoutEffect, useRef } from 'react';
import type { AnimatedNode } from '../../../ui/foundation/animation/AnimatedValue';
import { withAnimation } from '../../../ui/foundation/animation/AnimatedValue';
import { Easing } from '../../../ui/foundation/animation/Easing';
import { useAnimatedValue } from '../../../ui/foundation/animation/useAnimatedValue';
import { ZorvanAnimated } from '../../../ui/foundation/animation/ZorvanAnimated';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { Style } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { isFlick, trackPan } from './trackPan';

/** How far a swipe must lead, in pixels. */
const BOUNDARY = 48;
const DISC_SIZE = 2 * BOUNDARY;
const PULSE = { duration: 500, easing: Easing.out };
const SUCCESS_OPACITY = 0.7;

const inputRange = [-BOUNDARY, 1 - BOUNDARY, 0, BOUNDARY - 1, BOUNDARY];

const disc = {
  position: 'absolute',
  left: '50%',
  width: DISC_SIZE,
  height: DISC_SIZE,
  marginLeft: -BOUNDARY,
  borderRadius: DISC_SIZE,
  pointerEvents: 'none',
} as const;

const stylesUpdater = new LaterStylesUpdater(({ tvScreen: { zapGesture } }) =>
  createStyles({
    area: { touchAction: 'none', userSelect: 'none' },
    arrow: { ...disc, alignItems: 'center', backgroundColor: zapGesture.mainFeedback.background },
    above: { top: -DISC_SIZE, justifyContent: 'flex-end', paddingBottom: dimensions.margins.large },
    below: { bottom: -DISC_SIZE, paddingTop: dimensions.margins.large },
    success: { ...disc, backgroundColor: zapGesture.successFeedback.background },
    top: { top: -BOUNDARY },
    bottom: { bottom: -BOUNDARY },
  }),
);

interface Props {
  readonly onSwipeUp: () => void;
  readonly onSwipeDown: () => void;
  /** Asked as a finger sets out. */
  readonly isEnabled: () => boolean;
  readonly children: ReactNode;
}

/** Lets a finger change the channel by a vertical swipe over the picture, and answers it with an arrow and a pulse. */
export function ZapGestureView({ onSwipeUp, onSwipeDown, children, ...props }: Props) {
  const styles = useStyles(stylesUpdater);
  const area = useRef<HTMLElement>(null);
  const gestureY = useAnimatedValue(0);
  const pulseUp = useAnimatedValue(1);
  const pulseDown = useAnimatedValue(1);
  const arrowOpacity = useLazyValue(() => gestureY.interpolate({ inputRange, outputRange: [0.9, 0.6, 0.3, 0.6, 0.9] }));

  const isEnabled = useFunction(props.isEnabled);
  const zap = useFunction((travel: number) => {
    const pulse = travel < 0 ? pulseUp : pulseDown;
    pulse.setValue(0);
    pulse.start({ target: 1, config: PULSE });
    if (travel < 0) onSwipeUp();
    else onSwipeDown();
  });
  useLayoutEffect(() => {
    const rest = () => void gestureY.start(withAnimation(0));
    const follow = (travel: number) => gestureY.setValue(Math.max(-BOUNDARY, Math.min(BOUNDARY, travel)));
    const onEnd = (travel: number, velocity: number) => {
      rest();
      if (Math.abs(travel) >= BOUNDARY || isFlick(travel, velocity)) zap(travel);
    };
    return area.current
      ? trackPan(area.current, { axis: 'y', isEnabled, onMove: follow, onEnd, onCancel: rest })
      : undefined;
  }, [gestureY, isEnabled, zap]);

  return (
    <View ref={area} testID="zap_area" style={[defaultStyles.fill, styles.area]}>
      {children}
      <SuccessFeedback edge={styles.top} gestureY={gestureY} boundary={BOUNDARY} pulse={pulseDown} />
      <ZorvanAnimated.View
        style={[styles.arrow, styles.above, { opacity: arrowOpacity, transform: [{ translateY: gestureY }] }]}
      >
        <Icon type={IconType.SlimArrowUp} />
      </ZorvanAnimated.View>
      <SuccessFeedback edge={styles.bottom} gestureY={gestureY} boundary={-BOUNDARY} pulse={pulseUp} />
      <ZorvanAnimated.View
        style={[styles.arrow, styles.below, { opacity: arrowOpacity, transform: [{ translateY: gestureY }] }]}
      >
        <Icon type={IconType.SlimArrowDown} />
      </ZorvanAnimated.View>
    </View>
  );
}

interface FeedbackProps {
  readonly edge: Style;
  readonly gestureY: AnimatedNode;
  /** Where a swipe begins to count. */
  readonly boundary: number;
  /** From 0 to 1 after each that did. */
  readonly pulse: AnimatedNode;
}

function SuccessFeedback({ edge, gestureY, boundary, pulse }: FeedbackProps) {
  const styles = useStyles(stylesUpdater);
  const animated = useLazyValue(() => ({
    reached: gestureY.map((y) => (y === boundary ? SUCCESS_OPACITY : 0)),
    fading: pulse.interpolate({ inputRange: [0, 1], outputRange: [SUCCESS_OPACITY, 0] }),
    growing: pulse.interpolate({ inputRange: [0, 1], outputRange: [1.05, 2] }),
  }));
  return (
    <>
      <ZorvanAnimated.View style={[styles.success, edge, { opacity: animated.reached }]} />
      <ZorvanAnimated.View
        style={[styles.success, edge, { opacity: animated.fading, transform: [{ scale: animated.growing }] }]}
      />
    </>
  );
}
