/*
 * Shows several animated styles side by side, all driven by one progress value between 0 and 1. A
 * press anywhere on the stage sends that value to its other end, and each style maps it to its own
 * range, so the boxes move in step. The duration is an argument of the story.
 */
import { useRef } from 'react';
import { commonAnimationConfig } from '../../../ui/foundation/animation/animationConfig';
import { useAnimatedValue } from '../../../ui/foundation/animation/useAnimatedValue';
import { ZorvanAnimated } from '../../../ui/foundation/animation/ZorvanAnimated';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Interactive } from '../../../ui/kit/Interactive';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const SIDE = 60;
/**
 * The lane is as wide as the box and its way together, 240 in all, so the slide ends flush with
 * the lane's far side.
 */
const WAY = 180;

const styles = createStyles({
  lane: { width: SIDE + WAY, backgroundColor: '#ffffff22' },
  box: { width: SIDE, height: SIDE, backgroundColor: '#fff' },
});

function Moves({ duration }: { readonly duration: number }) {
  // A ref, because a new target needs no new render: the animated value updates the boxes.
  const target = useRef(0);
  const progress = useAnimatedValue(target.current);
  const toggle = () => {
    // Flips between 0 and 1. It flips the target rather than the current value, so a press in the
    // middle of a move turns it back.
    target.current = 1 - target.current;
    progress.start({ target: target.current, config: { ...commonAnimationConfig, duration } });
  };
  // Linear between the two ends: for the fade from 1 to 0.2, a progress of 0.5 gives an opacity of
  // 0.6.
  const between = (from: number, to: number) => progress.map((value) => from + (to - from) * value);
  // At 0 most of these leave the box as its base style has it, but grow starts with no width. At 1
  // the tint has gone from white to rgb(252, 181, 42).
  const moves = {
    slide: { transform: [{ translateX: between(0, WAY) }] },
    fade: { opacity: between(1, 0.2) },
    turn: { transform: [{ rotate: between(0, 45) }, { scale: between(1, 0.6) }] },
    grow: { width: progress.map((value) => `${100 * value}%`) },
    tint: {
      backgroundColor: progress.map((value) => `rgb(${255 - 3 * value}, ${255 - 74 * value}, ${255 - 213 * value})`),
    },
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
