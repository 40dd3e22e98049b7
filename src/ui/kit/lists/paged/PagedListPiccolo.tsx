/*
 * Shows the row as a horizontal scroll view for swiping, with the pager's dots below it. Here the
 * scroll offset leads: `onScroll` turns it into the first visible index, which goes to the tiles,
 * the pager and the caller. A changed selection goes the other way: `reveal` scrolls the view and
 * leaves the index to `onScroll`.
 */
import { Fragment, useEffect, useRef, useState } from 'react';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useScreenInfo } from '../../../foundation/navigation/useScreenInfo';
import { createStyles } from '../../../foundation/theme/createStyles';
import type { ScrollHandler, ScrollViewHandle } from '../scrollViewProps';
import { ZorvanScrollView } from '../ZorvanScrollView';
import { ListPager } from './ListPager';
import type { PagedListItem, PagedListProps } from './pagedListProps';
import { isInWindow, limitFirstIndex } from './pagedWindow';
import { useMobileScrollViewPagingProps } from './useMobileScrollViewPagingProps';
import { useSelectedPlace } from './usePagedListScrolling';

const { margins } = dimensions;

const styles = createStyles({
  shifted: { start: -margins.large },
  centred: { flexGrow: 1, justifyContent: 'center' },
  pager: { start: -margins.large, marginVertical: margins.small },
});

export function PagedListPiccolo<Item extends PagedListItem>(props: PagedListProps<Item>) {
  const { items, visibleItems: visible, renderItem } = props;
  const count = items.length;
  const pitch = props.tileWidth + props.tileMargin;
  // A row that fits is centred, and has neither the negative start nor the dots.
  const fits = count <= visible;
  const { width } = useScreenInfo('PagedList', visible > 0).size;
  const paging = useMobileScrollViewPagingProps(visible, pitch, count);
  const scrollView = useRef<ScrollViewHandle>(null);
  const [first, setFirst] = useState(0);
  useChangeEffect(() => void props.onFirstVisibleItemIndexChanged?.(first), [first]);

  // A tile that is wholly within the window causes no scroll. Another one is scrolled to the start
  // of the view: index 5 at a pitch of 110 asks for 550.
  const reveal = useFunction((index: number) => {
    if (!isInWindow(index, { first, visible, count }))
      scrollView.current?.scrollTo({ x: index * pitch, animated: false });
  });
  const selected = useSelectedPlace(items, props.selectedItemId);
  // Without a selected item the index is -1, which the maximum turns into 0, so other items bring
  // the row back to its start. The effect also runs after the first render, and so shows an
  // initial selection.
  useEffect(() => reveal(Math.max(0, selected.index)), [selected, reveal]);

  const onScroll: ScrollHandler = ({ contentOffset, contentSize, layoutMeasurement }) => {
    // Where a piece of one more tile fits in, the row ends before its last page has come to the start.
    const isAtEnd = contentOffset.x + layoutMeasurement.width >= contentSize.width - 1;
    // An offset of 250 at a pitch of 110 rounds to tile 2. At the end `count` is asked for and cut
    // to the last place, so 7 tiles by threes give 4 and the last dot is marked.
    setFirst(limitFirstIndex(isAtEnd ? count : Math.round(contentOffset.x / pitch), { first, visible, count }));
  };

  return (
    <View style={[{ width }, props.style]}>
      <ZorvanScrollView
        {...paging}
        ref={scrollView}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={!fits && styles.shifted}
        contentContainerStyle={fits && styles.centred}
        onScroll={onScroll}
      >
        {items.map((item, index) => (
          <Fragment key={item.id}>{renderItem({ item, index, firstVisibleItemIndex: first })}</Fragment>
        ))}
      </ZorvanScrollView>
      {!fits && (
        <ListPager style={styles.pager} firstVisibleItemIndex={first} itemsCount={count} visibleItemsCount={visible} />
      )}
      {props.bottomComponent}
    </View>
  );
}
