/*
 * Shows a grid whose items arrive in pages as it asks for them. The grid reports through
 * `onItemsNeeded` how many items it needs, `SampleGrid` keeps the highest number, and the longer
 * list goes back in as `items`.
 */
import { useCallback, useState } from 'react';
import { isMobile } from '../../../platform/flags';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { RowTitle } from '../../../screens/browse/tiles/RowTitle';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Grid } from '../../../ui/kit/rows/Grid';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { countTo } from '../SampleTile';
import { SampleItem } from '../sampleRow';

const ITEM_SIZE = isMobile ? { width: 160, height: 90 } : { width: 280, height: 160 };

/**
 * Kept outside the component, so the grid gets the same function in every render.
 */
const renderItem = (number: number, column: number) => (
  <SampleItem key={column} name={`Item ${number}`} index={column} itemWidth={0} frameSize={ITEM_SIZE} />
);

interface SampleGridProps {
  readonly itemCount: number;
  readonly hasHeader: boolean;
}

/** Of items that come in pages of 20. */
function SampleGrid({ itemCount, hasHeader }: SampleGridProps) {
  const [neededCount, setNeededCount] = useState(20);
  // Never lowers the count, so a smaller request can't take away items already shown.
  const need = useCallback((count: number) => setNeededCount((former) => Math.max(former, count)), []);
  // Rounds up to whole pages and stops at the total: a need of 21 loads 40, and a need of 201
  // gives 220, cut to 203.
  const loadedCount = Math.min(itemCount, Math.ceil(neededCount / 20) * 20);
  // The initialiser runs once, so the handler stays the same across renders.
  const [onPress] = useState(() => (number: number) => action('onPress')(`Item ${number}`));
  return (
    <div style={{ ...useBrowseTheme(), display: 'flex', flex: 1, minHeight: 0, flexDirection: 'column' }}>
      <Grid
        items={countTo(loadedCount)}
        itemSize={ITEM_SIZE}
        minimumSpacing={dimensions.margins.medium}
        header={hasHeader && <RowTitle>Everything</RowTitle>}
        headerHeight={hasHeader ? dimensions.animatedSwimlane.headerDefaultHeight : 0}
        focusOnAppear
        renderItem={renderItem}
        isSameItem={Object.is}
        onItemsNeeded={need}
        onPress={onPress}
      />
    </div>
  );
}

export default defineStories<SampleGridProps>({
  component: SampleGrid,
  args: { itemCount: 203, hasHeader: true },
  stories: { Default: {}, 'One line': { itemCount: 3, hasHeader: false } },
});
