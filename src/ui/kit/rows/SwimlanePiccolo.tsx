import type { MouseEvent, Ref } from 'react';
import { memo, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { getScrollBehavior } from '../../foundation/animation/browserMotion';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { useScreenInfo } from '../../foundation/navigation/useScreenInfo';
import { zorvanExtra } from '../zorvanExtra';
import { findItemIndex } from './findRowItem';
import type { Row, RowsProps } from './Row';
import { RowItems } from './RowItems';
import { useSelectedMark } from './useSelectedMark';
import './swimlane.css';

/** Screens of items that are mounted beyond the one in sight, for a fling to run into. */
const SCREENS_AHEAD = 2;

const RowActionTile = zorvanExtra(async () => (await import('./RowActionsPiccolo')).RowActionTile);
const RowHeaderActions = zorvanExtra(async () => (await import('./RowActionsPiccolo')).RowHeaderActions);

export interface SwimlaneHandle {
  /** `itemCount` items, the last of them perhaps in part, are then out of sight before the margin. */
  scrollTo(itemCount: number, isAnimated: boolean): void;
}

/** For a row that the viewer turns like a dial. */
export interface SwimlaneScrolling {
  readonly ref?: Ref<SwimlaneHandle>;
  /** The finger leaves it with a whole item at the margin. */
  readonly snaps?: boolean;
  /** None of its items can be pressed: keys turn the row itself. */
  readonly takesFocus?: boolean;
  /** Told at each step, in the count of `scrollTo`. Must not render. */
  onScroll?(itemCount: number): void;
}

interface SwimlanePiccoloProps extends Pick<RowsProps, 'onItemsNeeded'>, SwimlaneScrolling {
  readonly row: Row;
  /** Until it is, the row is its title and the room for its items. */
  readonly isReleased: boolean;
}

/** A row that the browser itself scrolls under the finger. */
export const SwimlanePiccolo = memo(function SwimlanePiccolo(props: SwimlanePiccoloProps) {
  const { row, isReleased, onItemsNeeded } = props;
  const { id, items, itemWidth, frameSize } = row;
  const actions = items.length > 0 ? (row.actions ?? []) : [];
  const lastTiles = actions.filter(({ isInHeaderAlone }) => !isInHeaderAlone);
  const entryCount = items.length + lastTiles.length;
  const perScreen = Math.ceil(useScreenInfo().size.width / itemWidth);
  // An index and not a count of screens, because turning the device changes what a screen holds.
  const [first, setFirst] = useState(0);
  // All where the row snaps: Safari goes by the number of items to the left, and jumps when that changes.
  const ahead = props.snaps ? entryCount : SCREENS_AHEAD * perScreen;
  const from = Math.max(0, first - ahead);
  const to = first + perScreen + ahead;

  useEffect(() => {
    if (isReleased) onItemsNeeded?.(id, to + perScreen);
  }, [isReleased, onItemsNeeded, id, to, perScreen]);

  const scroller = useRef<HTMLDivElement>(null);
  const follow = (scrollLeft: number) => {
    const index = Math.floor(scrollLeft / itemWidth);
    setFirst(index - (index % perScreen));
  };
  const onScroll = () => {
    // Right to left, the offset counts down from 0.
    const scrollLeft = Math.abs(scroller.current?.scrollLeft ?? 0);
    follow(scrollLeft);
    props.onScroll?.(scrollLeft / itemWidth);
  };
  const rtlSign = useRtlSign();
  const scrollTo = useFunction((itemCount: number, isAnimated: boolean) => {
    const behavior = getScrollBehavior(isAnimated);
    // It would stop at the nearest item that is mounted.
    scroller.current?.removeAttribute('data-snapping');
    scroller.current?.scrollTo({ left: rtlSign * itemCount * itemWidth, behavior });
    if (behavior === 'instant') follow(itemCount * itemWidth);
  });
  useImperativeHandle(props.ref, () => ({ scrollTo }), [scrollTo]);
  const onClick = ({ target }: MouseEvent) => {
    const index = findItemIndex(target);
    if (index !== undefined && index < items.length) row.onPress(items[index]);
  };

  return (
    <section ref={useSelectedMark(row)} className="swimlane" style={{ height: row.height }}>
      {row.header && actions.length > 0 ? (
        <div className="swimlane-header" style={{ height: row.headerHeight }}>
          {row.header}
          <RowHeaderActions actions={actions} />
        </div>
      ) : (
        row.header
      )}
      {/* biome-ignore lint/a11y: these are the clicks of the items, which are buttons */}
      <div
        ref={scroller}
        className="swimlane-scroller"
        {...(props.takesFocus && { tabIndex: 0, role: 'group', 'aria-label': row.label })}
        aria-busy={items.length === 0}
        onTouchStart={() => props.snaps && scroller.current?.setAttribute('data-snapping', '')}
        onScroll={onScroll}
        onClick={onClick}
      >
        <div className="swimlane-strip" style={{ width: Math.max(0, (entryCount - 1) * itemWidth + frameSize.width) }}>
          {isReleased && <RowItems row={row} from={from} to={to} />}
          {isReleased &&
            to > items.length &&
            lastTiles.map((action, index) => (
              <RowActionTile key={action.name} row={row} action={action} index={items.length + index} />
            ))}
        </div>
      </div>
    </section>
  );
});
