import type { ComponentType, Ref } from 'react';
import { memo, useCallback, useImperativeHandle, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import type { Size } from '../../../model/pictures/Picture';
import { isMouseAvailable } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl } from '../../foundation/hooks/useRtl';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { reveal } from '../focus/platformFocus';
import { useFocusLeaf } from '../focus/useFocusLeaf';
import { Direction } from '../input/nativeActions';
import { useBackPressCapture } from '../input/useBackPressCapture';
import { zorvanExtra } from '../zorvanExtra';
import { IsWatchedContext } from './IsWatchedContext';
import type { Row, RowsProps } from './Row';
import { RowItems } from './RowItems';
import type { RowScroll } from './RowScroll';
import { useSelectedMark } from './useSelectedMark';
import type { MountedRow, WallListener } from './WallController';
import { WallController } from './WallController';
import './wall.css';

export interface RowExtraProps {
  readonly row: Row;
  readonly controller: WallController;
}

/** Asking for a chunk would hold up the frame of the first row, which can do without these. */
const loadExtra = (load: () => Promise<ComponentType<RowExtraProps>>) => zorvanExtra(() => delay(SECOND_MS).then(load));
const RowActions = loadExtra(async () => (await import('./RowActions')).RowActions);
const FocusedItem = loadExtra(async () => (await import('./FocusedItem')).FocusedItem);
const WallPointer = isMouseAvailable && zorvanExtra(async () => (await import('./WallPointer')).WallPointer);

/** What others can ask of a wall from outside. */
export type WallHandle = Pick<
  WallController,
  'hasFocus' | 'isPointing' | 'wall' | 'scrollToIndex' | 'jump' | 'resetFocus'
>;

type WallProps<AnyRow extends Row> = RowsProps<AnyRow> & WallListener<AnyRow> & Size;

export interface RowWallProps<AnyRow extends Row = Row> extends WallProps<AnyRow> {
  /** On each side; at least as wide as the focus ring. */
  readonly inset?: number;
  /** Of a grid, whose lines the rows are. */
  readonly columnCount?: number;
  readonly focusOnAppear?: boolean;
  readonly focusPriority?: number;
  readonly ref?: Ref<WallHandle>;
  /** For a wall that moves along with what stands above it. */
  readonly scroll?: RowScroll;
  /** The press goes on: from wherever the viewer is, one Back leads to the top menu. */
  readonly resetsOnBack?: boolean;
  /** Whether an arrow leads out where the wall ends. */
  canLeave(direction: Direction, isRepeat: boolean): boolean;
}

const { frameThickness } = dimensions.mediaTile;
const RING_GAP = 3;

const themeUpdater = new StylesUpdater(({ tile, swimlane }) => ({
  '--frame': `${frameThickness}px`,
  '--ring-radius': `${dimensions.radius.large + frameThickness}px`,
  '--ring': `${frameThickness - RING_GAP}px solid ${tile.background.selected}`,
  '--arrow': swimlane.navArrow.background,
  '--arrow-opacity': dimensions.opacity.medium,
}));

const isVertical = (direction: Direction) => direction === Direction.Up || direction === Direction.Down;

/** Rows that are one leaf of the focus engine. */
export function RowWall<AnyRow extends Row>(props: RowWallProps<AnyRow>) {
  const {
    rows,
    width,
    height,
    columnCount,
    inset = dimensions.screen.container.paddingHorizontal,
    focusOnAppear,
  } = props;
  const isRtl = useRtl();
  const theme = { ...useStyles(themeUpdater), '--inset': `${inset}px` };
  const view = useRef<HTMLDivElement>(null);
  const getListener = useFunction(() => props);
  const [controller] = useState(() => new WallController<AnyRow>(getListener, props.scroll));
  const mountedRows = useSyncExternalStore(controller.onChange, controller.getMountedRows);
  const { painter } = controller;

  const leaf = useFocusLeaf(view, {
    // Up and down, a grid is left from the column of its focused item.
    measureExit(direction) {
      if (!columnCount || controller.action || !isVertical(direction)) return undefined;
      const [whole, column] = [view, painter.ring].map(({ current }) => current?.getBoundingClientRect());
      return whole && column && { left: column.left, right: column.right, top: whole.top, bottom: whole.bottom };
    },
    focusPriority: props.focusPriority,
    onFocusChange(hasFocus) {
      controller.setHasFocus(hasFocus);
      // What the mouse points at must not move away from it.
      if (hasFocus && !controller.isPointing && view.current) reveal(view.current);
    },
    onArrow: (direction, isRepeat) => controller.move(direction, isRepeat) || !props.canLeave(direction, isRepeat),
    // Each row is a stop; the lines of a grid are one.
    onTab: (isBackwards) => !columnCount && controller.move(isBackwards ? Direction.Up : Direction.Down, false),
    onPress: () => controller.press(),
  });
  useImperativeHandle(props.ref, () => controller, [controller]);
  useBackPressCapture(() => {
    if (props.resetsOnBack && controller.hasFocus) controller.resetFocus();
    return false;
  });

  useLayoutEffect(() => {
    controller.setLayout(rows, { width, height, isRtl, inset, columnCount });
  }, [controller, rows, width, height, isRtl, inset, columnCount]);
  useLayoutEffect(() => controller.paintAll());
  useLayoutEffect(() => {
    if (focusOnAppear) leaf.forceFocus();
  }, [leaf, focusOnAppear]);
  useLayoutEffect(() => () => controller.stop(), [controller]);

  return (
    <div ref={view} className="wall" style={{ ...theme, width, height }}>
      <div ref={painter.stack} className="wall-stack">
        <IsWatchedContext value={controller.isWatched}>
          {mountedRows.map((mounted) => (
            <WallRow key={mounted.row.id} controller={controller} {...mounted} />
          ))}
        </IsWatchedContext>
      </div>
      <div ref={painter.cursor} className="wall-cursor">
        <div ref={painter.ring} className="wall-ring" />
        {WallPointer && <WallPointer controller={controller} leaf={leaf} view={view} onHover={props.onHover} />}
      </div>
    </div>
  );
}

// Only a single press upwards leaves the wall: a held key stops at its first row.
const canLeaveWall = (direction: Direction, isRepeat: boolean) => direction === Direction.Up && !isRepeat;

type PageWallProps<AnyRow extends Row> = WallProps<AnyRow> &
  Partial<Pick<RowWallProps<AnyRow>, 'focusOnAppear' | 'canLeave' | 'scroll' | 'ref'>>;

function PageWall<AnyRow extends Row>(props: PageWallProps<AnyRow>) {
  return <RowWall focusPriority={1} focusOnAppear resetsOnBack canLeave={canLeaveWall} {...props} />;
}

/** The rows of a big screen, which take the focus when they appear unless they are told otherwise. */
export const Wall = memo(PageWall) as typeof PageWall;

function getStripVariables({ frameSize, focusedItemWidth = frameSize.width }: Row): object {
  return {
    '--frame-middle': `${frameSize.height / 2}px`,
    '--wide-item': `${focusedItemWidth}px`,
    '--room': `${focusedItemWidth - frameSize.width}px`,
  };
}

interface WallRowProps extends MountedRow {
  readonly controller: WallController;
}

const WallRow = memo(function WallRow({ controller, top, ...items }: WallRowProps) {
  const { row } = items;
  const { id, header, headerHeight } = row;
  const { painter } = controller;
  const stripRef = useCallback((strip: HTMLElement | null) => painter.setStrip(id, strip), [painter, id]);
  return (
    <div ref={useSelectedMark(row)} className="wall-row" style={{ top }} data-row={id}>
      {row.actions ? (
        <div className="wall-header" style={{ height: headerHeight }}>
          {header}
          <RowActions row={row} controller={controller} />
        </div>
      ) : (
        header
      )}
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset lays out its content in a way of its own */}
      <div ref={stripRef} className="wall-strip" role="group" aria-label={row.label} style={getStripVariables(row)}>
        {row.lead && (
          <div className="wall-lead" style={{ width: row.lead.width, height: row.frameSize.height }}>
            {row.lead.element}
          </div>
        )}
        <RowItems {...items} />
        {row.renderFocused && <FocusedItem row={row} controller={controller} />}
      </div>
    </div>
  );
});
