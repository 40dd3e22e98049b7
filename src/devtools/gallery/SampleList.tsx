/*
 * Shows plain numbers as sample items in the list component and writes each press to the action
 * log. The sizes derive from the sample slot, and the number itself is the item's identity, so
 * `numbers` should hold no duplicates.
 */
import { useBrowseTheme } from '../../screens/browse/browseTheme';
import { dimensions } from '../../ui/foundation/dimensions';
import { List } from '../../ui/kit/rows/List';
import { action } from './actionLog';
import { sampleSlot } from './SampleTile';
import { SampleItem } from './sampleRow';

const INSET = dimensions.margins.medium;
const ITEM_SIZE = { width: sampleSlot.width, height: sampleSlot.height - INSET };

/**
 * The number is also the React key, which must be unique among siblings.
 */
const renderItem = (number: number) => (
  <SampleItem key={number} name={`item ${number}`} index={0} itemWidth={0} frameSize={ITEM_SIZE} />
);
/**
 * Pressing the item 3 logs "onPress(item 3)".
 */
const logPress = (number: number) => action('onPress')(`item ${number}`);

interface SampleListProps {
  readonly numbers: readonly number[];
  readonly height?: number;
}

/** A list on the engine of rows. */
export function SampleList({ numbers, height }: SampleListProps) {
  // The width adds an inset on both sides, so that the item keeps its full width between them.
  return (
    <div style={useBrowseTheme()}>
      <List
        items={numbers}
        width={ITEM_SIZE.width + 2 * INSET}
        height={height}
        inset={INSET}
        getItemHeight={() => ITEM_SIZE.height}
        renderItem={renderItem}
        isSameItem={Object.is}
        onPress={logPress}
      />
    </div>
  );
}
