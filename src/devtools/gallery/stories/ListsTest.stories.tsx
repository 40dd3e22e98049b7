/*
 * Compares two ways of paging sideways, a plain scrolling view and `ZorvanScrollView`, in both
 * reading directions. Each test keeps the offset it hears from its scroller and hands it to
 * `Frame`, which shows it and offers a button per page that calls back with a target. `ListsTest`
 * adds the switch of direction around either.
 */
import type { ComponentType, ReactNode } from 'react';
import { useRef, useState } from 'react';
import { getScrollBehavior } from '../../../ui/foundation/animation/browserMotion';
import { View } from '../../../ui/foundation/elements/View';
import { useRtl, useRtlSign } from '../../../ui/foundation/hooks/useRtl';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import type { ScrollViewHandle } from '../../../ui/kit/lists/ZorvanScrollView';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { changeAddress } from '../address';
import { centredStyle } from '../centredStyle';
import { defineStories } from '../defineStories';

const PAGES = [0, 1, 2];

const styles = createStyles({
  page: { height: 100, borderWidth: 1, borderColor: 'red', backgroundColor: 'black' },
  white: { color: 'white' },
  list: { flexGrow: 0 },
  scrolling: { flexDirection: 'row', overflowX: 'auto', scrollSnapType: 'x mandatory' },
  snapping: { scrollSnapAlign: 'start' },
});

/**
 * Both tests must speak of distances from the reading start, whatever the scroller underneath
 * uses.
 */
interface FrameProps {
  readonly offset: number;
  readonly onScrollTo: (offset: number) => void;
  readonly children: ReactNode;
}

/** The offset counts from where reading starts. */
function Frame({ offset, onScrollTo, children }: FrameProps) {
  // Pages are as wide as the screen, so page 2 on a width of 1000 starts at 2000. `Pages` takes
  // its width from the same hook; if the two differed, the buttons would miss the page edges.
  const { width } = useScreenInfo().size;
  return (
    <>
      <ZorvanText testID="offset">{`offset: ${Math.round(offset)}`}</ZorvanText>
      {children}
      {PAGES.map((page) => (
        <ZorvanButton
          key={page}
          text={`scrollTo(${page * width})`}
          style={centredStyle}
          onPress={() => onScrollTo(page * width)}
        />
      ))}
    </>
  );
}

function Pages() {
  const { width } = useScreenInfo().size;
  return PAGES.map((page) => (
    <View key={page} style={[styles.page, styles.snapping, { width }]}>
      <ZorvanText style={styles.white}>{`index: ${page}`}</ZorvanText>
    </View>
  ));
}

/**
 * Relies on the browser for snapping: the container asks for it on the x axis, and each page
 * offers its start edge.
 */
function ViewTest() {
  const view = useRef<HTMLElement>(null);
  const sign = useRtlSign();
  const [offset, setOffset] = useState(0);
  // In right-to-left documents `scrollLeft` is 0 at the right edge and falls below zero from
  // there. The sign turns a distance into such a position, 2000 into -2000 with a sign of -1, and
  // `Math.abs` in `onScroll` turns it back. Drop either and buttons and display disagree.
  const scrollTo = (left: number) => view.current?.scrollTo({ left: sign * left, behavior: getScrollBehavior() });
  return (
    <Frame offset={offset} onScrollTo={scrollTo}>
      <View
        ref={view}
        style={styles.scrolling}
        onScroll={({ currentTarget }) => setOffset(Math.abs(currentTarget.scrollLeft))}
      >
        <Pages />
      </View>
    </Frame>
  );
}

/**
 * Passes offsets through unchanged both ways, so here any allowance for the reading direction is
 * left to `ZorvanScrollView`.
 */
function ZorvanScrollViewTest() {
  const view = useRef<ScrollViewHandle>(null);
  const [offset, setOffset] = useState(0);
  return (
    <Frame offset={offset} onScrollTo={(x) => view.current?.scrollTo({ x })}>
      <ZorvanScrollView
        ref={view}
        horizontal
        pagingEnabled
        style={styles.list}
        onScroll={({ contentOffset }) => setOffset(contentOffset.x)}
      >
        <Pages />
      </ZorvanScrollView>
    </Frame>
  );
}

/**
 * Switches the direction through the address and not through state; `isRtl` then tells which way
 * it is. Going back to left-to-right passes undefined and not "ltr".
 */
function ListsTest({ Component }: { readonly Component: ComponentType }) {
  const isRtl = useRtl();
  return (
    <>
      <Component />
      <ZorvanText>{`Current direction: ${isRtl ? 'RTL' : 'LTR'}`}</ZorvanText>
      <ZorvanButton
        text="Toggle RTL"
        style={centredStyle}
        onPress={() => changeAddress({ dir: isRtl ? undefined : 'rtl' })}
      />
    </>
  );
}

/**
 * The story arg is the component itself, so one story differs from the other in nothing but the
 * scroller.
 */
export default defineStories({
  component: ListsTest,
  args: { Component: ViewTest },
  stories: { View: {}, ZorvanScrollView: { Component: ZorvanScrollViewTest } },
});
