import { Fragment, useMemo } from 'react';
import { View } from 'react-native';
import { dimensions } from '../../../foundation/dimensions';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { createStyles } from '../../../foundation/theme/createStyles';
import { arrowSelector } from '../../controls/arrowSelectorForm';
import { FocusParent } from '../../focus/FocusParent';
import { ZorvanInteractiveController } from '../../focus/ZorvanInteractiveController';
import { useIsMouseEnabled } from '../../input/mouse';
import { SlidingScrollView } from '../SlidingScrollView';
import { ListPager } from './ListPager';
import { getArrowsWidthPlaceholder, PagedListArrows } from './PagedListArrows';
import type { PagedListItem, PagedListProps } from './pagedListProps';
import { getFirstIndexForFocus } from './pagedWindow';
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
  const pitch = tileWidth + tileMargin;
  const mouseEnabled = useIsMouseEnabled();
  const scrolling = usePagedListScrolling(items, visible, pitch, props.selectedItemId);
  const { firstVisibleItemIndex: first, setFirstVisibleItemIndex, position, doNotAnimate } = scrolling;
  useChangeEffect(() => void props.onFirstVisibleItemIndexChanged?.(first), [first]);

  // A tile must not slide from under the pointer.
  const followFocus = useFunction((index: number) =>
    setFirstVisibleItemIndex(getFirstIndexForFocus(index, { first, visible, count }, mouseEnabled ? 0 : 1)),
  );
  const tiles = useMemo(
    () =>
      items.map((item, index) => (
        <Fragment key={item.id}>
          {renderItem({ item, index, firstVisibleItemIndex: first, onFocus: () => followFocus(index) })}
        </Fragment>
      )),
    [items, renderItem, first, followFocus],
  );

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
  const size = { width: Math.max(0, Math.min(visible, count) * pitch - tileMargin), height };
  const width = props.containerWidth - getArrowsWidthPlaceholder(count, visible);
  return (
    <FocusParent debugName="PagedList" enterStrategy="byPriority" rememberLastFocused>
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
