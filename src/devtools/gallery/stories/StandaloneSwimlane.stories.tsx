/*
 * Shows a single swimlane outside a wall, either between two buttons or with a focused item wider
 * than the rest. Both forms share the items of one sample row and ask for focus when they appear.
 * In the first, Next drives the row through its selected index and its ref.
 */
import { useRef, useState } from 'react';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { dimensions } from '../../../ui/foundation/dimensions';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import type { Row } from '../../../ui/kit/rows/Row';
import { StandaloneSwimlane } from '../../../ui/kit/rows/StandaloneSwimlane';
import type { WallHandle } from '../../../ui/kit/rows/Wall';
import { defineStories } from '../defineStories';
import { createSampleRow } from '../sampleRow';

const ROW = createSampleRow('Banner', { width: 280, height: 160 }, 9);

/** Between two buttons, one of which shows the next item. */
function Standalone() {
  const row = useRef<WallHandle>(null);
  const [selectedIndex, setSelectedIndex] = useState(0);
  const showNext = () => {
    // Wraps at the end: with 9 items, index 8 is followed by 0.
    const next = (selectedIndex + 1) % ROW.items.length;
    setSelectedIndex(next);
    // The new index reaches the row as a prop on the next render, while this call asks it to
    // scroll there. Without a mounted row it does nothing.
    row.current?.scrollToIndex(next);
  };
  return (
    <div style={useBrowseTheme()}>
      <ZorvanButton text="Next" onPress={showNext} />
      <StandaloneSwimlane ref={row} row={{ ...ROW, selectedIndex }} focusOnAppear />
      <ZorvanButton text="Below" />
    </div>
  );
}

/**
 * Twice the frame of the sample row, so a frame of 280 gives 560.
 */
const WIDE_WIDTH = 2 * ROW.frameSize.width;

/** The focused item has more room than the others, and shows more. */
const WIDE_ROW: Row<string> = {
  ...ROW,
  focusedItemWidth: WIDE_WIDTH,
  renderFocused: (name) => <div style={{ padding: dimensions.margins.large }}>{`More of ${name}`}</div>,
};

function Story({ isWide }: { readonly isWide: boolean }) {
  // Called before the early return, so the order of hooks stays the same when isWide changes.
  const theme = useBrowseTheme();
  if (!isWide) return <Standalone />;
  return (
    <div style={{ ...theme, color: 'var(--text)' }}>
      <StandaloneSwimlane row={WIDE_ROW} focusOnAppear />
    </div>
  );
}

export default defineStories({
  component: Story,
  args: { isWide: false },
  stories: { 'Between buttons': {}, 'Wide item': { isWide: true } },
});
