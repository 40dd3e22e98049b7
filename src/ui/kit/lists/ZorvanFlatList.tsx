/*
 * Groups the items into rows of `numColumns` and mounts only the rows that `useRowWindow` picks,
 * inside a `ZorvanScrollView`. Empty boxes as long as the unmounted rows stand between and after
 * the mounted ones, which keeps the content's length and the offsets steady. Scrolling and layout
 * call `update` to choose the rows anew, a change of content size measures them again, and a
 * focused row reports itself. The imperative handle turns row indexes into offsets from the same
 * measurements.
 */
import type { ReactNode } from 'react';
import {
  createElement,
  Fragment,
  isValidElement,
  memo,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
} from 'react';
import { compareArrays } from '../../../core/lists';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useFunction } from '../../foundation/hooks/useFunction';
import { createStyles } from '../../foundation/theme/createStyles';
import { FocusSwitch } from '../focus/FocusSwitch';
import { Spinner } from '../Spinner';
import type { FlatListHandle, ListPart, ZorvanFlatListProps } from './flatListProps';
import { extentOf } from './scrollGeometry';
import { useRowWindow } from './useRowWindow';
import type { ScrollViewHandle } from './ZorvanScrollView';
import { ZorvanScrollView } from './ZorvanScrollView';

export type { FlatListHandle, ZorvanFlatListProps } from './flatListProps';

const styles = createStyles({
  row: { flexDirection: 'row' },
  refreshing: { alignItems: 'center', justifyContent: 'center', padding: dimensions.margins.large },
});

/** Plain boxes: each `View` is a stacking context, and Chromium goes through those of all rows whenever one changes. */
const ROW_STYLES = {
  row: { display: 'flex', flexDirection: 'row', flexShrink: 0 },
  column: { display: 'flex', flexDirection: 'column', flexShrink: 0 },
} as const;

/** For a list whose items don't change places. */
export const indexKeyExtractor = (_item: unknown, index: number) => String(index);

/** A scroll view that mounts only the rows near its sight: the first at once, the others in batches. */
export function ZorvanFlatList<Item>(props: ZorvanFlatListProps<Item>) {
  const { data, horizontal, keyExtractor = indexKeyExtractor, numColumns = 1, initialScrollIndex } = props;
  const scrollView = useRef<ScrollViewHandle>(null);
  const keyOf = useFunction(keyExtractor);
  // One key for each row, taken from its first item: 7 items in 3 columns give the keys of items
  // 0, 3 and 6. The length of this array is the number of rows used everywhere below, and is 0 for
  // missing data.
  const rowKeys = useMemo(
    () => (data ?? []).flatMap((item, index) => (index % numColumns === 0 ? [keyOf(item, index)] : [])),
    [data, numColumns, keyOf],
  );
  const { rows, starts, origin, update, onRowFocus, measureRows, measureLead } = useRowWindow(
    props,
    rowKeys,
    scrollView,
  );

  const scrollToOffset: FlatListHandle['scrollToOffset'] = useFunction(({ offset, animated }) =>
    scrollView.current?.scrollTo({ [horizontal ? 'x' : 'y']: offset, animated }),
  );
  // `index` counts rows, not items: with 3 columns, index 2 is the row of items 6 to 8.
  const scrollToIndex: FlatListHandle['scrollToIndex'] = useFunction(({ index, animated, viewPosition = 0 }) => {
    // The end of a row is the start of the next, so the measurements need one entry more than
    // there are rows. An index past the end leaves a bound undefined, and the call does nothing.
    const [start, end] = measureRows().slice(index, index + 2);
    if (start === undefined || end === undefined || !scrollView.current) return;
    const { visible } = extentOf(scrollView.current.getMetrics(), horizontal);
    // Given layouts count from the first row, so that a list can centre its rows by its padding.
    const lead = props.getItemLayout ? 0 : measureLead();
    // `viewPosition` shares out the space the row leaves free: 0 puts the row at the start of the
    // view, 1 at its end. With a lead of 50, a row from 1000 to 1200, a view of 800 and 0.5, the
    // offset is 50 + 1000 - 0.5 * 600 = 750, which centres the row.
    scrollToOffset({ offset: lead + start - viewPosition * (visible - (end - start)), animated });
  });
  useImperativeHandle(
    props.ref,
    () => ({ scrollToOffset, scrollToIndex, scrollToEnd: (options) => scrollView.current?.scrollToEnd(options) }),
    [scrollToOffset, scrollToIndex],
  );

  const pendingIndex = useRef(initialScrollIndex);
  // Tried after each render and at layout, until there are rows and the viewport has a length. An
  // initial index of 0 needs no scrolling and is skipped like a missing one.
  const showInitialRow = () => {
    if (!pendingIndex.current || rowKeys.length === 0 || !scrollView.current) return;
    if (extentOf(scrollView.current.getMetrics(), horizontal).visible === 0) return;
    // An index past the end falls back to the last row.
    scrollToIndex({ index: Math.min(pendingIndex.current, rowKeys.length - 1), animated: false });
    // Cleared after the one attempt, so that later renders don't pull the user back.
    pendingIndex.current = undefined;
  };
  useLayoutEffect(showInitialRow);

  // Fills the place of rows `from` up to but not including `to`. With starts of 0, 100, 250 and
  // 400, the gap from 1 to 3 is 400 - 100 = 300 long. Starts not known count as 0.
  const gap = (from: number, to: number) => {
    const length = (starts[to] ?? 0) - (starts[from] ?? 0);
    return <div key={`gap before ${to}`} style={{ flex: 'none', [horizontal ? 'width' : 'height']: length }} />;
  };
  const cells = rows.flatMap((row, position) => {
    // The row that would follow the previous mounted one, or 0 at the beginning. For mounted rows
    // 0, 5 and 6, row 5 expects 1 and so gets a gap for rows 1 to 4, while row 6 gets none. This
    // needs `rows` in ascending order.
    const expected = (rows[position - 1] ?? -1) + 1;
    const cell = (
      <Row
        key={`row ${rowKeys[row]}`}
        rowKey={rowKeys[row]}
        row={row}
        items={(data ?? []).slice(row * numColumns, (row + 1) * numColumns)}
        numColumns={numColumns}
        horizontal={horizontal}
        keyOf={keyOf}
        renderItem={props.renderItem}
        extraData={props.extraData}
        columnWrapperStyle={props.columnWrapperStyle}
        separator={row < rowKeys.length - 1 ? props.ItemSeparatorComponent : undefined}
        onFocus={onRowFocus}
      />
    );
    return row > expected ? [gap(expected, row), cell] : [cell];
  });

  return (
    <ZorvanScrollView
      {...props}
      ref={scrollView}
      onLayout={(layout) => {
        // The initial scroll goes before `update`, so that rows are chosen for the position it
        // leads to.
        showInitialRow();
        update();
        props.onLayout?.(layout);
      }}
      onContentSizeChange={(width, height) => {
        measureRows();
        props.onContentSizeChange?.(width, height);
      }}
      onScroll={(event) => {
        update();
        props.onScroll?.(event);
      }}
    >
      {props.refreshing && (
        <View style={styles.refreshing}>
          <Spinner />
        </View>
      )}
      {props.ListHeaderComponent && (
        <View style={props.ListHeaderComponentStyle}>{draw(props.ListHeaderComponent)}</View>
      )}
      <div ref={origin} />
      {rowKeys.length === 0 ? draw(props.ListEmptyComponent) : cells}
      {gap((rows[rows.length - 1] ?? -1) + 1, rowKeys.length)}
      {props.ListFooterComponent && (
        <View style={props.ListFooterComponentStyle}>{draw(props.ListFooterComponent)}</View>
      )}
    </ZorvanScrollView>
  );
}

/** Following the focus and choosing the scroll component need no second list here: both names are one component. */
export const ZorvanFlatListInternal = ZorvanFlatList;

/**
 * A part may be a ready element or a component; only the latter needs creating. Missing parts come
 * back unchanged and draw nothing.
 */
function draw(part: ListPart | undefined): ReactNode {
  return !part || isValidElement(part) ? part : createElement(part);
}

/**
 * The row never reads `extraData`: it is passed only so that a change of it makes the memo
 * comparison fail and the row draw again.
 */
interface RowProps<Item>
  extends Pick<ZorvanFlatListProps<Item>, 'renderItem' | 'extraData' | 'columnWrapperStyle' | 'horizontal'> {
  readonly rowKey?: string;
  readonly row: number;
  readonly items: readonly Item[];
  readonly numColumns: number;
  readonly separator?: ListPart;
  keyOf(item: Item, index: number): string;
  onFocus(row: number): void;
}

function PlainRow<Item>({ row, items, numColumns, keyOf, renderItem, ...props }: RowProps<Item>) {
  const content = items.map((item, column) => {
    // Position in the whole list: row 2 of 3 columns, column 1, is item 7. A last row that isn't
    // full simply has fewer items.
    const index = row * numColumns + column;
    return <Fragment key={keyOf(item, index)}>{renderItem({ item, index })}</Fragment>;
  });
  // Serves both the focus engine and the browser's focus event, which React passes up from any
  // element inside the row.
  const reportFocus = () => props.onFocus(row);
  return (
    <FocusSwitch onFocusEnter={reportFocus}>
      {/* A touch screen has the browser's focus alone. */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only hears of the focus inside */}
      <div data-row={props.rowKey} style={ROW_STYLES[props.horizontal ? 'row' : 'column']} onFocus={reportFocus}>
        {numColumns > 1 ? <View style={[styles.row, props.columnWrapperStyle]}>{content}</View> : content}
        {draw(props.separator)}
      </div>
    </FocusSwitch>
  );
}

/**
 * `items` is sliced anew at each render, so it is compared by its contents, apart from the other
 * props. Those are compared in the order they were passed, which holds as long as the list creates
 * its rows in one place. An item changed in place goes unnoticed, and a `renderItem` made anew at
 * each render redraws all mounted rows. The cast restores the type parameter that `memo` drops.
 */
const Row = memo(
  PlainRow,
  ({ items: formerItems, ...former }, { items, ...props }) =>
    compareArrays(formerItems, items) && compareArrays(Object.values(former), Object.values(props)),
) as typeof PlainRow;
