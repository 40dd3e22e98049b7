/*
 * Draws one arrow for each direction inside a square box, all with the same look. The stories vary
 * the shared props, while Arrows sets direction, size and position itself and logs the direction
 * on a press.
 */
import { View } from '../../../ui/foundation/elements/View';
import { builtInPalette } from '../../../ui/foundation/theme/palette';
import { Direction } from '../../../ui/kit/input/nativeActions';
import type { NavArrowProps } from '../../../ui/kit/lists/NavArrow';
import { NavArrow } from '../../../ui/kit/lists/NavArrow';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

/**
 * The literal types kept by "as const" let overflow stay 'hidden' instead of widening to string.
 * The square side is also what the arrow offsets are based on.
 */
const list = {
  width: 340,
  height: 340,
  margin: 24,
  overflow: 'hidden',
  backgroundColor: builtInPalette.icons,
} as const;

function Arrows(props: Omit<NavArrowProps, 'direction'>) {
  return (
    <View style={list}>
      {Object.values(Direction).map((direction) => {
        // Left and right arrows are 56 wide and 200 high, and the other two are the reverse. The
        // offset of 70 centres the long side: 70 + 200 + 70 = 340, the side of the box.
        const isUpright = direction === Direction.Left || direction === Direction.Right;
        return (
          <NavArrow
            key={direction}
            {...props}
            direction={direction}
            width={isUpright ? 56 : 200}
            height={isUpright ? 200 : 56}
            style={isUpright ? { top: 70 } : { start: 70 }}
            onPress={() => action('onPress')(direction)}
          />
        );
      })}
    </View>
  );
}

export default defineStories<Omit<NavArrowProps, 'direction'>>({
  component: Arrows,
  args: { backgroundColor: '#000', opacity: 0.6, hoverOpacity: 1, showGradientBackground: false, disabled: false },
  stories: {
    Plain: {},
    Glow: {
      showGradientBackground: true,
      gradientOffsets: { up: '-100%', down: '-100%', left: '-100%', right: '-100%' },
    },
  },
});
