import { useRef, useState } from 'react';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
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
    const next = (selectedIndex + 1) % ROW.items.length;
    setSelectedIndex(next);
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

export default defineStories({ component: Standalone, args: {}, stories: { 'Between buttons': {} } });
