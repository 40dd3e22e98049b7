import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { debounce } from '../../../core/timers';
import { getValue } from '../../foundation/getValue';
import type { Direction } from '../input/nativeActions';
import { findRowItem } from './findRowItem';
import type { Row, RowAction, RowsProps } from './Row';
import type { RowScroll } from './RowScroll';
import type { WallViewport } from './WallFocus';
import { WallFocus } from './WallFocus';
import { WallPainter } from './WallPainter';
import type { ItemRange, WallWindow } from './wallWindow';
import { coverScreen, growBySlice, isInSight, isScreenCovered, keepAhead } from './wallWindow';

const REST_MS = getValue({ defaultValue: 300, desktopBrowser: 120 });
/** Long enough for the frame that answers the key to be drawn first, and shorter than a key's repeat. */
const AFTER_KEY_MS = 20;
const BETWEEN_SLICES_MS = 40;
/** A page must have come before a held key gets to it. */
const ITEMS_AHEAD = 10;

export interface ItemOfRow<AnyRow extends Row = Row> {
  readonly item: AnyRow['items'][number];
  readonly row: AnyRow;
}

export interface WallListener<AnyRow extends Row = Row>
  extends Pick<RowsProps<AnyRow>, 'onItemsNeeded' | 'onFocusMove'> {
  /** Told once the keys rest. There is no item while the focused row is loading. */
  onFocusRest?(item: ItemOfRow<AnyRow> | undefined): void;
}

export interface MountedRow extends ItemRange {
  readonly row: Row;
  readonly top: number;
}

/** Runs a wall. A move is painted at once and without React, which hears only of what to mount, and later. */
export class WallController<AnyRow extends Row = Row> {
  readonly painter = new WallPainter();
  readonly wall: WallFocus<AnyRow>;
  private readonly changes = new EventEmitter<{ change: [] }>();
  private window: WallWindow = new Map();
  private mountedRows: readonly MountedRow[] = [];
  hasFocus = false;
  isResting = true;
  /** The mouse was the last to move the focus. */
  isPointing = false;
  /** Nothing has moved the focus since. */
  private hasPressed = false;
  /** Has the focus in place of the focused row's items, until the next move. */
  action?: RowAction;
  /** Comes with the first actions, and answers whether it has taken the arrow. */
  moveToAction?: (controller: WallController, direction: Direction, isRepeat: boolean) => boolean;
  private isKeyHeld = false;
  private isCatchingUp = false;

  private readonly afterKey = debounce(() => this.catchUp(), AFTER_KEY_MS);
  private readonly afterSlice = debounce(() => this.grow(), BETWEEN_SLICES_MS);
  private readonly afterRest = debounce(() => this.rest(), REST_MS);
  private readonly afterWait = debounce(() => this.lookAgain(), REST_MS);

  constructor(
    private readonly getListener: () => WallListener<AnyRow>,
    scroll?: RowScroll,
  ) {
    this.wall = new WallFocus(scroll);
  }

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('change', listener);

  readonly getMountedRows = (): readonly MountedRow[] => this.mountedRows;

  readonly isWatched = (element: Element): boolean => {
    const item = findRowItem(element);
    return item !== undefined && !this.isKeyHeld && isInSight(this.wall, item.rowId, item.index);
  };

  setLayout(rows: readonly AnyRow[], viewport: WallViewport): void {
    const former = this.findFocusedItem();
    this.wall.setLayout(rows, viewport);
    if (former) this.followItem(former);
    this.revealFocus();
    this.action = this.action && this.wall.row?.actions?.find(({ name }) => name === this.action?.name);
    this.mount(coverScreen(this.wall, this.window));
    this.reportFocus();
    if (this.isResting) this.rest();
  }

  setHasFocus(hasFocus: boolean): void {
    // A key that follows at once would leave the last move untold.
    if (!hasFocus && this.isCatchingUp) this.reportFocus();
    this.hasFocus = hasFocus;
    if (!hasFocus) {
      // Whoever comes back from what a click has opened finds everything where it was.
      this.isPointing &&= this.hasPressed;
      this.painter.forgetFocus();
    }
    this.revealFocus();
    if (!isScreenCovered(this.wall, this.window)) this.mount(coverScreen(this.wall, this.window));
    this.paint();
    this.changes.notify('change');
    this.reportFocus();
    // Once the keys rest, a screen reader hears where the viewer has come back to.
    if (hasFocus) this.afterWait();
  }

  move(direction: Direction, isRepeat: boolean): boolean {
    this.isPointing = false;
    if (this.moveToAction?.(this, direction, isRepeat)) return true;
    if (!this.wall.move(direction)) return false;
    this.isKeyHeld = isRepeat;
    this.onMoved(!isRepeat);
    return true;
  }

  /** For whatever moves the focus beside the arrows. */
  jump(move: (wall: WallFocus) => void, isAnimated: boolean): void {
    move(this.wall);
    this.onMoved(isAnimated);
  }

  focusAction(action?: RowAction): void {
    this.action = action;
    this.paint(false, true);
    this.changes.notify('change');
  }

  /** Brings an item of the focused row to where its focus stays, and the focus with it. */
  scrollToIndex(index: number): void {
    this.wall.focus(this.wall.rowIndex, { index });
    this.mount(coverScreen(this.wall, this.window));
    this.onMoved(true);
  }

  /** Answers false when the focus is at the very start already. */
  resetFocus(): boolean {
    if (!this.wall.reset()) return false;
    // A jump, with its items in the same frame: there is nothing mounted to slide past.
    this.mount(coverScreen(this.wall, this.window));
    this.onMoved(false);
    return true;
  }

  press(): void {
    this.hasPressed = true;
    const focused = this.findFocusedItem();
    if (this.action) this.action.onPress();
    else focused?.row.onPress(focused.item);
  }

  paint(isAnimated = false, isGrowing = isAnimated): void {
    const hasFocus = this.hasFocus && !this.action;
    this.painter.paint(this.wall, { hasFocus, isResting: this.isResting, isAnimated, isGrowing });
    // The code that draws the item may be on its way still, and nobody tells when it has come.
    if (this.painter.isWaiting && this.findFocusedItem()) this.afterWait();
  }

  paintAll(): void {
    this.painter.paintRows(this.wall);
    this.paint();
  }

  stop(): void {
    for (const timer of [this.afterKey, this.afterSlice, this.afterRest, this.afterWait]) timer.abort();
    this.isResting = true;
    this.isCatchingUp = false;
  }

  /** What the mouse points at must not move away from it. */
  private revealFocus(): void {
    if (this.hasFocus && !this.isPointing) this.wall.scroll.reveal(this.wall.rowIndex);
  }

  private onMoved(isAnimated: boolean): void {
    this.isResting = false;
    this.hasPressed = false;
    if (this.action) this.focusAction();
    this.paint(isAnimated);
    this.afterSlice.abort();
    this.afterRest();
    if (!this.isCatchingUp) {
      this.isCatchingUp = true;
      this.afterKey();
    } else if (!isScreenCovered(this.wall, this.window)) {
      // A browser that has its hands full with keys runs no timer until they end, and the row would run out of items.
      this.catchUp();
    }
  }

  private catchUp(): void {
    this.isCatchingUp = false;
    const window = keepAhead(this.wall, this.window);
    if (window !== this.window) this.mount(window);
    else this.changes.notify('change');
    this.reportFocus();
  }

  private reportFocus(): void {
    const row = this.hasFocus ? this.wall.row : undefined;
    const { onItemsNeeded, onFocusMove } = this.getListener();
    if (row) onItemsNeeded?.(row.id, (this.window.get(row.id)?.to ?? 0) + ITEMS_AHEAD);
    onFocusMove?.(row?.id, row && this.wall.getPlace(row).index);
  }

  private rest(): void {
    const hasMoved = !this.isResting;
    this.isResting = true;
    this.isKeyHeld = false;
    // Ends the slides, in the frame that tells about the item.
    this.paint(false, hasMoved);
    if (this.hasFocus && hasMoved) this.painter.prepareMove(this.wall);
    if (this.hasFocus && !this.action) {
      // The browser lays out the whole page before it gives the focus away. Rows that have just come are drawn first.
      if (hasMoved) this.painter.tellFocus(this.wall);
      else this.afterWait();
    }
    this.changes.notify('change');
    this.getListener().onFocusRest?.(this.findFocusedItem());
    this.afterSlice();
  }

  private lookAgain(): void {
    // Otherwise the rest does it.
    if (!this.isResting) return;
    this.paint();
    if (this.hasFocus) this.painter.prepareMove(this.wall);
    this.painter.tellFocus(this.wall);
  }

  private grow(): void {
    const window = growBySlice(this.wall, this.window);
    if (window === this.window) return;
    this.mount(window);
    this.afterSlice();
  }

  private mount(window: WallWindow): void {
    this.window = window;
    const rows: MountedRow[] = [];
    for (const [index, row] of this.wall.rows.entries()) {
      const range = window.get(row.id);
      if (range) rows.push({ ...range, row, top: this.wall.scroll.getRowTop(index) });
    }
    this.mountedRows = rows;
    this.changes.notify('change');
    for (const { row, to } of rows) this.getListener().onItemsNeeded?.(row.id, to);
  }

  private followItem({ item, row: former }: ItemOfRow<AnyRow>): void {
    const { row, rows, viewport } = this.wall;
    if (row?.items === former.items) return;
    // In a grid it may have gone to another line.
    for (const candidate of viewport.columnCount ? rows : rows.filter(({ id }) => id === former.id)) {
      const index = candidate.items.findIndex((other) => candidate.isSameItem(other, item));
      if (index < 0) continue;
      this.wall.followItem(rows.indexOf(candidate), index);
      return;
    }
  }

  private findFocusedItem(): ItemOfRow<AnyRow> | undefined {
    const { row } = this.wall;
    if (!row) return undefined;
    const { index } = this.wall.getPlace(row);
    return index < row.items.length ? { item: row.items[index], row } : undefined;
  }
}
