/*
 * Shows containers that move their content: a carousel, two scroll views driven by focus, and a
 * grid panned by gesture. The demo argument picks one of them from a table, and Demo wraps it in
 * OffScreenView. In the focus and gesture demos, animated values link the input to the views: one
 * side writes a position and the scroll view reads it. Sizes and offsets are multiples of the
 * sample slot, so content moves by whole tiles when focus drives it.
 */
import { useState } from 'react';
import { useAnimatedValue, useAnimation } from '../../../ui/foundation/animation/useAnimation';
import { View } from '../../../ui/foundation/elements/View';
import { useViewSize } from '../../../ui/foundation/hooks/useViewLayout';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { AnimatedCarousel } from '../../../ui/kit/lists/AnimatedCarousel';
import { AnimatedScrollView } from '../../../ui/kit/lists/AnimatedScrollView';
import { GestureDetector } from '../../../ui/kit/lists/GestureDetector';
import { PositionedScrollView } from '../../../ui/kit/lists/PositionedScrollView';
import { SlidingScrollView } from '../../../ui/kit/lists/SlidingScrollView';
import { useOmniScroll } from '../../../ui/kit/lists/useOmniScroll';
import { OffScreenView } from '../../../ui/kit/OffScreenView';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { countTo, SampleTile, sampleSlot } from '../SampleTile';
import { Specimen } from '../Specimen';

const { width, height } = sampleSlot;
const ITEMS = countTo(8);
/**
 * The size must match the tiles drawn, 12 slots across and 20 down, because the pan limits are
 * computed from it.
 */
const GRID = { columns: countTo(12), rows: countTo(20), size: { width: 12 * width, height: 20 * height } };

function Carousel() {
  return (
    <AnimatedCarousel
      testID="carousel"
      data={ITEMS}
      itemSize={width}
      itemHeight={height}
      initialSelectedIndex={3}
      onRendered={action('onRendered')}
      renderItem={(item) => <SampleTile name={`profile ${item}`} />}
    />
  );
}

/** The focus moves both views. */
function Sliding() {
  // An animated value that follow sets directly, while the vertical offset below is derived from
  // React state.
  const position = useAnimatedValue(0);
  const [section, setSection] = useState(0);
  // Each section is one slot high, so section 3 gives an offset of three heights. The offset is
  // positive here, whereas the horizontal position is negative.
  const offsetY = useAnimation(section * height);
  // Keeps the tile before the focused one at the left edge of a window three tiles wide. Item 3
  // gives a position of minus two widths, which puts item 2 at the edge and item 3 in the middle.
  // Items 0 and 1 both give zero, as Math.max stops the list from moving past its start.
  const follow = (item: number) => {
    position.setValue(-Math.max(0, item - 1) * width);
    setSection(item);
  };
  return (
    <>
      <Specimen label="SlidingScrollView">
        <SlidingScrollView horizontal size={{ width: 3 * width, height }} position={position}>
          {ITEMS.map((item) => (
            <FocusParent key={item} onFocusEnter={() => follow(item)}>
              <SampleTile name={`tile ${item}`} />
            </FocusParent>
          ))}
        </SlidingScrollView>
      </Specimen>
      <Specimen label="AnimatedScrollView">
        <FocusParent active={false}>
          <AnimatedScrollView offsetY={offsetY} size={{ width, height: ITEMS.length * height }} style={sampleSlot}>
            {ITEMS.map((item) => (
              <SampleTile key={item} name={`section ${item}`} />
            ))}
          </AnimatedScrollView>
        </FocusParent>
      </Specimen>
    </>
  );
}

/**
 * Turns a tap into a row and a column by dividing its offset by the slot size and rounding down: y
 * at 2.5 heights and x at 4.2 widths logs 2, 4. The tiles have pointer events off and inactive
 * focus, so the surrounding views handle the input.
 */
function PannedGrid() {
  const [window, onLayout] = useViewSize();
  // The same two values go to the gesture hook and to the scroll view, which is how a drag reaches
  // the content.
  const positions = { positionX: useAnimatedValue(0), positionY: useAnimatedValue(0) };
  // Positions are zero or negative as the grid moves left and up. A window 5 slots wide over 12
  // columns gives a minX of minus 7 widths, where the last column meets the right edge.
  const bounds = { minX: window.width - GRID.size.width, maxX: 0, minY: window.height - GRID.size.height, maxY: 0 };
  const { gestureHandler } = useOmniScroll({ ...positions, ...bounds });
  return (
    <GestureDetector gesture={gestureHandler.minDistance(10)} style={defaultStyles.flex1} onLayout={onLayout}>
      <PositionedScrollView
        {...positions}
        size={GRID.size}
        style={defaultStyles.flex1}
        onTap={({ offset }) => action('onTap')(Math.floor(offset.y / height), Math.floor(offset.x / width))}
      >
        <FocusParent active={false} style={{ pointerEvents: 'none' }}>
          {GRID.rows.map((row) => (
            <View key={row} style={{ flexDirection: 'row' }}>
              {GRID.columns.map((column) => (
                <SampleTile key={column} name={`${row}.${column}`} />
              ))}
            </View>
          ))}
        </FocusParent>
      </PositionedScrollView>
    </GestureDetector>
  );
}

/**
 * The keys double as the allowed values of the demo argument, so a demo added here is accepted by
 * Demo's type at once.
 */
const DEMOS = { Carousel, Sliding, PannedGrid };

function Demo(props: { readonly demo: keyof typeof DEMOS; readonly rendersOffScreen: boolean }) {
  // Each demo is a different component type, so changing the argument mounts a new one with fresh
  // state.
  const Content = DEMOS[props.demo];
  return (
    <OffScreenView rendersOffScreen={props.rendersOffScreen}>
      <Content />
    </OffScreenView>
  );
}

export default defineStories({
  component: Demo,
  args: { demo: 'Carousel', rendersOffScreen: false },
  stories: { Carousel: {}, Sliding: { demo: 'Sliding' }, PannedGrid: { demo: 'PannedGrid' } },
});
