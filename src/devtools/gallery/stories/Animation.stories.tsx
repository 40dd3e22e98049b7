import { interpolateToPercentage } from '../../../ui/foundation/animation/AnimatedValue';
import { commonAnimationConfig, commonAnimationTransforms } from '../../../ui/foundation/animation/animationConfig';
import { interpolateColor } from '../../../ui/foundation/animation/interpolateColor';
import { useAnimation, useAnimationInterpolation } from '../../../ui/foundation/animation/useAnimation';
import { ZorvanAnimated } from '../../../ui/foundation/animation/ZorvanAnimated';
import { View } from '../../../ui/foundation/elements/View';
import { useToggle } from '../../../ui/foundation/hooks/useToggle';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Interactive } from '../../../ui/kit/Interactive';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const SIDE = 60;
const WAY = 180;
const inputRange = [0, 1];

const styles = createStyles({
  lane: { width: SIDE + WAY, backgroundColor: '#ffffff22' },
  box: { width: SIDE, height: SIDE, backgroundColor: '#fff' },
});

function Moves({ duration }: { readonly duration: number }) {
  const [isMoved, { toggle }] = useToggle();
  const progress = useAnimation(isMoved, { ...commonAnimationConfig, duration });
  const ranges = { translateX: [0, WAY], opacity: [1, 0.2], rotate: [0, 45], scale: [1, 0.6] };
  const { translateX, opacity, rotate, scale } = useAnimationInterpolation(inputRange, ranges, progress);
  const moves = {
    slide: { transform: [{ translateX }, ...commonAnimationTransforms] },
    fade: { opacity },
    turn: { transform: [{ rotate }, { scale }] },
    grow: { width: interpolateToPercentage(progress) },
    tint: { backgroundColor: interpolateColor(progress, { inputRange, outputRange: ['#fff', '#fcb52a'] }) },
  };
  return (
    <Interactive testID="stage" onPress={toggle} hasTVPreferredFocus>
      <Specimens>
        {Object.entries(moves).map(([name, style]) => (
          <Specimen key={name} label={name}>
            <View style={styles.lane}>
              <ZorvanAnimated.View testID={name} style={[styles.box, style]} />
            </View>
          </Specimen>
        ))}
      </Specimens>
    </Interactive>
  );
}

export default defineStories({
  component: Moves,
  args: { duration: commonAnimationConfig.duration },
  controls: { duration: [0, commonAnimationConfig.duration, 2000] },
  stories: { Default: {}, Slow: { duration: 2000 } },
});
