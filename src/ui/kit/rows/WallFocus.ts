import type { Size } from '../../../model/pictures/Picture';
import { Direction } from '../input/nativeActions';
import type { Row } from './Row';

/** What decides about moves. The first placeholder of a loading row can have the focus. */
export type WallRow = Pick<
  Row,
  'id' | 'items' | 'itemWidth' | 'height' | 'focusedItemWidth' | 'selectedIndex' | 'actions'
>;

export interface WallViewport extends Size {
  /** The margin on each side, into which items reach but the focus doesn't. */
  readonly inset: number;
  readonly isRtl: boolean;
  readonly hasMouse?: boolean;
  /** Of a grid, whose lines the rows are: the focus keeps its column. */
  readonly columnCount?: number;
}

export interface Place {
  /** The item that has the focus when the row has. */
  readonly index: number;
  /** The item at the start of the row's visible part. */
  readonly first: number;
}

const START: Place = { index: 0, first: 0 };

/**
 * Where the focus is in a stack of rows and how far everything is scrolled, from indexes and known sizes alone. The
 * keys bring the focused row to the top and its item to the start, as far as there is more to show; a pointer moves the
 * focus and scrolls nothing.
 */
export class WallFocus<AnyRow extends WallRow = WallRow> {
  rows: readonly AnyRow[] = [];
  viewport: WallViewport = { width: 0, height: 0, inset: 0, isRtl: false };
  rowIndex = 0;
  topRowIndex = 0;
  /** Set while an action of the focused row has the focus, and none of its items. */
  actionIndex?: number;
  /** Where each row begins, and where the last one ends. */
  private tops: number[] = [0];
  private column = 0;
  private readonly places = new Map<string, Place>();
  private hasMoved = false;

  get row(): AnyRow | undefined {
    return this.rows[this.rowIndex];
  }

  /**
   * The focus stays with its row, or goes to the one that takes its place. Until it has been moved it stays on top, or
   * on what is selected.
   */
  setLayout(rows: readonly AnyRow[], viewport: WallViewport): void {
    const rowIndex = this.hasMoved ? this.findSuccessor(this.rowIndex, rows) : findSelectedLine(rows, viewport);
    const topRowIndex = this.hasMoved ? this.findSuccessor(this.topRowIndex, rows) : rowIndex;
    if (!rows[rowIndex]?.actions?.[this.actionIndex ?? 0]) this.actionIndex = undefined;
    this.rows = rows;
    this.viewport = viewport;
    this.tops = [0];
    for (const { height } of rows) this.tops.push(this.getRowTop(this.tops.length - 1) + height);
    this.rowIndex = rowIndex;
    this.scrollTo(Math.min(topRowIndex, rowIndex));
    if (rowIndex > this.getLastVisibleRowIndex()) this.scrollTo(rowIndex);
    for (const row of rows) {
      const { index, first } = this.getPlace(row);
      if (!this.hasMoved && row.selectedIndex !== undefined) {
        this.setPlace(row, row.selectedIndex, row.selectedIndex);
        continue;
      }
      // A window that has become narrower must not leave the focus outside.
      this.setPlace(row, index, index <= first + this.getPageSize(row) ? first : index);
    }
    if (!this.hasMoved && this.row) this.column = this.getPlace(this.row).index;
  }

  /** The focused item stands elsewhere now: all is scrolled along, so that nothing moves on the screen. */
  followItem(rowIndex: number, index: number): void {
    const row = this.rows[rowIndex];
    if (!this.hasMoved || !row) return;
    const place = this.getPlace(row);
    this.scrollTo(this.topRowIndex + rowIndex - this.rowIndex);
    this.rowIndex = rowIndex;
    this.column = index;
    this.setPlace(row, index, place.first + index - place.index);
  }

  /** `Right` leads towards the end of a row. Answers false at an edge of the wall. */
  move(direction: Direction, isRepeat = false): boolean {
    const step = direction === Direction.Right || direction === Direction.Down ? 1 : -1;
    const isVertical = direction === Direction.Up || direction === Direction.Down;
    if (this.actionIndex !== undefined && direction !== Direction.Up) return this.leaveAction(isVertical, step);
    // A held key passes the actions by, on its way through the rows.
    if (this.actionIndex === undefined && direction === Direction.Up && !isRepeat && this.showsActions(this.row)) {
      this.actionIndex = 0;
      return true;
    }

    const rowIndex = isVertical ? this.rowIndex + step : this.rowIndex;
    const row = this.rows[rowIndex];
    if (!row) return false;
    const place = this.getPlace(row).index;
    const index = isVertical ? (this.viewport.columnCount ? this.column : place) : place + step;
    if (!isVertical && (index < 0 || index >= row.items.length)) return false;
    if (!isVertical) this.column = index;
    this.focusRow(rowIndex, rowIndex);
    this.setPlace(row, index, index);
    return true;
  }

  /** Whether the viewer sees the row's actions. Without a mouse they come once the focus has left the first item. */
  showsActions(row: WallRow | undefined): boolean {
    return row?.actions?.[0] !== undefined && (this.viewport.hasMouse || this.getPlace(row).index > 0);
  }

  focusItem(index: number): void {
    if (!this.row) return;
    this.focusRow(this.rowIndex, this.topRowIndex);
    this.setPlace(this.row, index, index);
  }

  point(rowId: string, index: number): void {
    const rowIndex = this.rows.findIndex(({ id }) => id === rowId);
    const row = this.rows[rowIndex];
    if (!row) return;
    this.focusRow(rowIndex, this.topRowIndex);
    this.setPlace(row, index, this.getPlace(row).first);
    this.column = index;
  }

  pointAtAction(rowId: string, index: number): void {
    this.focusRow(
      this.rows.findIndex(({ id }) => id === rowId),
      this.topRowIndex,
    );
    this.actionIndex = index;
  }

  /** By whole rows. The focus goes along only where it would otherwise be out of sight. */
  scroll(step: 1 | -1): void {
    const formerTop = this.topRowIndex;
    this.scrollTo(formerTop + step);
    if (this.topRowIndex === formerTop) return;
    this.focusRow(Math.max(this.rowIndex, this.topRowIndex), this.topRowIndex);
    // The row that the bottom edge cuts may show no more than its title.
    while (this.rowIndex > this.topRowIndex && !this.isHalfInSight(this.rowIndex)) this.rowIndex--;
  }

  /** Scrolls the focused row by the items that it shows whole; the focus keeps its spot on the screen. */
  page(step: 1 | -1): void {
    const { row } = this;
    if (!row) return;
    const { index, first } = this.getPlace(row);
    const target = this.clampFirst(row, first + step * this.getPageSize(row));
    this.hasMoved = true;
    this.setPlace(row, index + target - first, target);
  }

  canPage(step: 1 | -1): boolean {
    if (!this.row) return false;
    const { first } = this.getPlace(this.row);
    return this.clampFirst(this.row, first + step) !== first;
  }

  /** Every row back to its start, and the focus to the first. Answers false when it was there already. */
  reset(): boolean {
    if (!this.row || (this.rowIndex === 0 && this.getPlace(this.row).index === 0)) return false;
    this.places.clear();
    this.focusRow(0, 0);
    this.hasMoved = false;
    return true;
  }

  getPlace(row: WallRow): Place {
    return this.places.get(row.id) ?? START;
  }

  getPageSize(row: WallRow): number {
    // The gap after the last item may lie in the margin.
    return Math.max(1, Math.floor((this.viewport.width - 1.5 * this.viewport.inset) / row.itemWidth));
  }

  getRowTop(rowIndex: number): number {
    return this.tops[rowIndex] ?? 0;
  }

  /** It may be cut by the bottom edge. */
  getLastVisibleRowIndex(): number {
    const bottom = this.getRowTop(this.topRowIndex) + this.viewport.height;
    let index = this.topRowIndex;
    while (index + 1 < this.rows.length && this.getRowTop(index + 1) < bottom) index++;
    return index;
  }

  /** How far the row's items are shifted to the right. */
  getRowShift(row: WallRow): number {
    return this.toScreen(-this.getPlace(row).first * row.itemWidth);
  }

  /** From the start of the top row, to the right and downwards. */
  getFocusShift(): { readonly x: number; readonly y: number } {
    const { index, first } = this.row ? this.getPlace(this.row) : START;
    return {
      x: this.toScreen((index - first) * (this.row?.itemWidth ?? 0)),
      y: this.getRowTop(this.rowIndex) - this.getRowTop(this.topRowIndex),
    };
  }

  private isHalfInSight(rowIndex: number): boolean {
    const middle = (this.getRowTop(rowIndex) + this.getRowTop(rowIndex + 1)) / 2;
    return middle <= this.getRowTop(this.topRowIndex) + this.viewport.height;
  }

  private toScreen(distance: number): number {
    return (this.viewport.isRtl ? -distance : distance) || 0;
  }

  /** To the items below, or to the next action. */
  private leaveAction(isDownwards: boolean, step: 1 | -1): boolean {
    const next = isDownwards ? undefined : (this.actionIndex ?? 0) + step;
    if (next !== undefined && !this.row?.actions?.[next]) return false;
    this.actionIndex = next;
    return true;
  }

  private focusRow(rowIndex: number, topRowIndex: number): void {
    this.rowIndex = rowIndex;
    this.actionIndex = undefined;
    this.hasMoved = true;
    this.scrollTo(topRowIndex);
  }

  private setPlace(row: WallRow, index: number, first: number): void {
    this.places.set(row.id, {
      index: Math.max(0, Math.min(index, row.items.length - 1)),
      first: this.clampFirst(row, first),
    });
  }

  private clampFirst(row: WallRow, first: number): number {
    if (this.viewport.columnCount) return 0;
    // The items after a wide one would not fill the row, so it stays at the start up to the last.
    const shown = row.focusedItemWidth ? 1 : this.getPageSize(row);
    return Math.max(0, Math.min(first, row.items.length - shown));
  }

  /** The last rows stay at the bottom, as far as they fit. */
  private scrollTo(topRowIndex: number): void {
    let last = this.rows.length - 1;
    const end = this.getRowTop(this.rows.length);
    while (last > 0 && end - this.getRowTop(last - 1) <= this.viewport.height) last--;
    this.topRowIndex = Math.max(0, Math.min(topRowIndex, last));
  }

  private findSuccessor(formerIndex: number, rows: readonly AnyRow[]): number {
    for (const former of this.rows.slice(formerIndex)) {
      const index = rows.findIndex(({ id }) => id === former.id);
      if (index >= 0) return index;
    }
    return Math.max(0, rows.length - 1);
  }
}

function findSelectedLine(rows: readonly WallRow[], { columnCount }: WallViewport): number {
  return columnCount
    ? Math.max(
        0,
        rows.findIndex(({ selectedIndex }) => selectedIndex !== undefined),
      )
    : 0;
}
