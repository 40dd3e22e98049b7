/*
 * Shows a row of tiles that slides as the focus or the arrows move it. `usePagedListScrolling`
 * holds the first visible index; a tile's `onFocus` changes it by way of `getFirstIndexForFocus`,
 * an arrow sets it directly. The new index then comes back as the position of the sliding view,
 * and goes to the tiles, the pager and the caller. All tiles are rendered, in sight or not, and
 * the window decides for which of them the focus guard is active.
 */
import { useMemo } from 'react';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { createStyles } from '../../../foundation/theme/createStyles';
import { arrowSelector } from '../../controls/arrowSelectorForm';
import { FocusGuard, FocusParent } from '../../focus/FocusParent';
import { ZorvanInteractiveController } from '../../focus/ZorvanInteractiveController';
import { useIsMouseEnabled } from '../../input/mouse';
import { SlidingScrollView } from '../SlidingScrollView';
import { ListPager } from './ListPager';
import { getArrowsWidthPlaceholder, PagedListArrows } from './PagedListArrows';
import type { PagedListItem, PagedListProps } from './pagedListProps';
import { getFirstIndexForFocus, isInWindow } from './pagedWindow';
import { usePagedListScrolling } from './usePagedListScrolling';

const { margins } = dimensions;

const styles = createStyles({
  centred: { alignSelf: 'center' },
  pager: { marginVertical: margins.large },
});

export function PagedListGrosso<Item extends PagedListItem>(props: PagedListProps<Item>) {
  const {
    items,
    visibleItems: visible,
    tileWidth,
    tileMargin,
    tileHeight: height,
    embeddedInPopup,
    renderItem,
  } = props;
  const count = items.length;
  // From the start of one tile to the start of the next. With tiles of 100 and gaps of 10, a first
  // index of 4 puts the row at -440.
  const pitch = tileWidth + tileMargin;
  const mouseEnabled = useIsMouseEnabled();
  const scrolling = usePagedListScrolling(items, visible, pitch, props.selectedItemId);
  const { firstVisibleItemIndex: first, setFirstVisibleItemIndex, position, doNotAnimate } = scrolling;
  useChangeEffect(() => void props.onFirstVisibleItemIndexChanged?.(first), [first]);

  // A tile must not slide from under the pointer.
  const lookAhead = mouseEnabled || visible < 3 ? 0 : 1;
  // With a look-ahead of 1 and three in view from 0, the focus on tile 2 moves the window to 1, so
  // that tile 3 shows beside it. At either end of the row the limit wins, and the outermost tile
  // has no neighbour there.
  const followFocus = useFunction((index: number) =>
    setFirstVisibleItemIndex(getFirstIndexForFocus(index, { first, visible, count }, lookAhead)),
  );
  // Each tile is told the first visible index, so every move of the window calls `renderItem` for
  // all items. A caller that passes a new `renderItem` at each render loses the memo.
  const tiles = useMemo(() => {
    // Further away, a tile that gets the focus back (from an arrow that goes with the pointer) would turn the page.
    const reach = 1 - lookAhead;
    // With look-ahead the next tile is already in sight and the reach is 0. Without it one tile on
    // each side is added: three in view from 3 make 2 to 6 reachable.
    const reachable = { first: first - reach, visible: visible + 2 * reach, count };
    return items.map((item, index) => (
      <FocusGuard key={item.id} active={isInWindow(index, reachable)}>
        {renderItem({ item, index, firstVisibleItemIndex: first, onFocus: () => followFocus(index) })}
      </FocusGuard>
    ));
  }, [items, renderItem, first, visible, count, lookAhead, followFocus]);

  // When the pointer goes, a focused arrow is unmounted. The focus then returns to a tile, whose
  // `onFocus` may move the window.
  const arrows = mouseEnabled && (
    <PagedListArrows
      itemsCount={count}
      visibleItems={visible}
      theme={props.arrowButtonTheme}
      topOffset={Math.round((height - arrowSelector.height) / 2)}
      arrowMargin={props.arrowMargin}
      firstVisibleItemIndex={first}
      setFirstVisibleItemIndex={setFirstVisibleItemIndex}
    />
  );
  // The last tile's gap is taken off: three tiles of 100 with gaps of 10 make 320. An empty list
  // would come out below zero without the outer maximum.
  const size = { width: Math.max(0, Math.min(visible, count) * pitch - tileMargin), height };
  const width = props.containerWidth - getArrowsWidthPlaceholder(count, visible);
  return (
    <FocusParent debugName="PagedList" enterStrategy="byPriority" rememberLastFocused holdFocus>
      <View style={[styles.centred, { width, height }, props.style]}>
        <SlidingScrollView
          horizontal
          size={size}
          position={position}
          doNotAnimate={doNotAnimate}
          style={styles.centred}
        >
          <ZorvanInteractiveController omitGeometryCaching>{tiles}</ZorvanInteractiveController>
        </SlidingScrollView>
        {!embeddedInPopup && arrows}
      </View>
      {embeddedInPopup && arrows}
      {count > visible && (
        <ListPager style={styles.pager} firstVisibleItemIndex={first} itemsCount={count} visibleItemsCount={visible} />
      )}
      {props.bottomComponent}
    </FocusParent>
  );
}
