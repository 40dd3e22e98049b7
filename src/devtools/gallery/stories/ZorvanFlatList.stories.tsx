/*
 * Shows the flat list in two uses: a list that keeps growing, and a banner whose current page is
 * controlled from outside. The isPaged arg chooses between them, and the banner ignores all the
 * other args. Both take their items from countTo and draw them as sample tiles, so the item number
 * can be read on screen.
 */
import { useMemo, useState } from 'react';
import { View } from '../../../ui/foundation/elements/View';
import { useViewSize } from '../../../ui/foundation/hooks/useViewLayout';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { useControlledFlatList } from '../../../ui/kit/lists/useControlledFlatList';
import { ZorvanFlatList } from '../../../ui/kit/lists/ZorvanFlatList';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { countTo, SampleTile, sampleSlot } from '../SampleTile';
import { Specimen } from '../Specimen';

interface Props {
  readonly numColumns: number;
  readonly refreshing: boolean;
  readonly isUneven: boolean;
  readonly isPaged: boolean;
}

const PAGE_SIZE = 60;
const PAGES = countTo(6);

/** Grows by a page whenever its end comes near. */
function EndlessList({ numColumns, refreshing, isUneven }: Props) {
  // Starts with one page and goes up to 120, 180 and so on, with no upper limit. In the uneven
  // list heights repeat in threes: a remainder of 0, 1 or 2 gives 1, 1.5 or 2 times the sample
  // height. The key makes React build a new list when numColumns changes.
  const [count, setCount] = useState(PAGE_SIZE);
  const data = useMemo(() => countTo(count), [count]);
  return (
    <ZorvanFlatList
      key={numColumns}
      testID="list"
      style={defaultStyles.flex1}
      data={data}
      numColumns={numColumns}
      refreshing={refreshing}
      ListHeaderComponent={<Specimen label={`${count} items`}>{null}</Specimen>}
      renderItem={({ item }) => (
        <SampleTile
          name={`item ${item}`}
          slot={isUneven ? { ...sampleSlot, height: sampleSlot.height * (1 + (item % 3) / 2) } : sampleSlot}
        />
      )}
      onEndReached={() => {
        action('onEndReached')(count);
        // Adds to the count of this render, so two calls before the next render still add one
        // page, not two.
        setCount(count + PAGE_SIZE);
      }}
    />
  );
}

function PagedBanner() {
  // The width is not known before the first layout. The list waits until it is above 0, since the
  // width is also the length of an item.
  const [{ width }, onLayout] = useViewSize();
  // Opens on the third page, which shows that the list can start away from its beginning.
  const [index, setIndex] = useState(2);
  // The key is taken out because React wants it passed directly and not spread with other props.
  const { key, ...control } = useControlledFlatList({
    keyPrefix: 'PagedBanner',
    items: PAGES,
    itemLength: width,
    currentItemIndex: index,
    setCurrentItemIndex(next) {
      action('setCurrentItemIndex')(next);
      // Closes the circle: the list reports a page, and the new index goes back in as
      // currentItemIndex.
      setIndex(next);
    },
  });
  const page = { width, height: 3 * sampleSlot.height };
  return (
    <View onLayout={onLayout}>
      {width > 0 && (
        <ZorvanFlatList
          key={key}
          {...control}
          testID="list"
          pagingEnabled
          renderItem={({ item }) => <SampleTile name={`page ${item}`} slot={page} />}
        />
      )}
    </View>
  );
}

export default defineStories({
  component: (props: Props) => (props.isPaged ? <PagedBanner /> : <EndlessList {...props} />),
  args: { numColumns: 1, refreshing: false, isUneven: false, isPaged: false },
  controls: { numColumns: [1, 2, 3] },
  stories: {
    Uneven: { isUneven: true },
    Grid: { numColumns: 3 },
    Refreshing: { refreshing: true },
    Controlled: { isPaged: true },
  },
});
