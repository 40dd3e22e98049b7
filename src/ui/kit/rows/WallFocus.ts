import type { Size } from '../../../model/pictures/Picture';
import { Direction } from '../input/nativeActions';
import type { Row } from './Row';

/** What decides about moves. The first placeholder of a loading row can have the focus. */
export type WallRow = Pick<Row, 'id' | 'items' | 'itemWidth' | 'height'>;

export interface WallViewport extends Size {
  /** The margin on each side, into which items reach but the focus doesn't. */
  readonly inset: number;
  readonly isRtl: boolean;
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
 * keys bring the focused row to the top and its item to the start; a pointer moves the focus and scrolls nothing.
 */
export class WallFocus<AnyRow extends WallRow = WallRow> {
  rows: readonly AnyRow[] = [];
  viewport: WallViewport = { width: 0, height: 0, inset: 0, isRtl: false };
  rowIndex = 0;
  topRowIndex = 0;
  private readonly places = new Map<string, Place>();
  private hasMoved = false;

  get row(): AnyRow | undefined {
    return this.rows[this.rowIndex];
  }

  /** The focus stays with its row, or goes to the one that takes its place. Until it has been moved it stays on top. */
  setLayout(rows: readonly AnyRow[], viewport: WallViewport): void {
    this.rowIndex = this.hasMoved ? this.findSuccessor(this.rowIndex, rows) : 0;
    this.topRowIndex = Math.min(this.findSuccessor(this.topRowIndex, rows), this.rowIndex);
    this.rows = rows;
    this.viewport = viewport;
    if (this.rowIndex > this.getLastVisibleRowIndex()) this.topRowIndex = this.rowIndex;
    for (const row of rows) {
      const { index, first } = this.getPlace(row);
      // A window that has become narrower must not leave the focus outside.
      this.setPlace(row, index, index <= first + this.getPageSize(row) ? first : index);
    }
  }

  /** The focused item stands elsewhere in its row now: the row is scrolled along, so that nothing moves on the screen. */
  followItem(row: WallRow, steps: number): void {
    const { index, first } = this.getPlace(row);
    if (this.hasMoved) this.setPlace(row, index + steps, first + steps);
  }

  /** `Right` leads towards the end of a row. Answers false at an edge of the wall. */
  move(direction: Direction): boolean {
    const step = direction === Direction.Right || direction === Direction.Down ? 1 : -1;
    const isVertical = direction === Direction.Up || direction === Direction.Down;
    const rowIndex = isVertical ? this.rowIndex + step : this.rowIndex;
    const row = this.rows[rowIndex];
    if (!row) return false;
    const index = this.getPlace(row).index + (isVertical ? 0 : step);
    if (!isVertical && (index < 0 || index >= row.items.length)) return false;
    this.focusRow(rowIndex, rowIndex);
    this.setPlace(row, index, index);
    return true;
  }

  focusItem(index: number): void {
    if (!this.row) return;
    this.hasMoved = true;
    this.setPlace(this.row, index, index);
  }

  point(rowId: string, index: number): void {
    const rowIndex = this.rows.findIndex(({ id }) => id === rowId);
    const row = this.rows[rowIndex];
    if (!row) return;
    this.focusRow(rowIndex, this.topRowIndex);
    this.setPlace(row, index, this.getPlace(row).first);
  }

  /** By whole rows. The focus goes along only where it would otherwise be out of sight. */
  scroll(step: 1 | -1): void {
    if (!this.rows[this.topRowIndex + step]) return;
    this.focusRow(Math.max(this.rowIndex, this.topRowIndex + step), this.topRowIndex + step);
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
    return this.rows.slice(0, rowIndex).reduce((top, { height }) => top + height, 0);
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

  private focusRow(rowIndex: number, topRowIndex: number): void {
    this.rowIndex = rowIndex;
    this.topRowIndex = topRowIndex;
    this.hasMoved = true;
  }

  private setPlace(row: WallRow, index: number, first: number): void {
    this.places.set(row.id, {
      index: Math.max(0, Math.min(index, row.items.length - 1)),
      first: this.clampFirst(row, first),
    });
  }

  private clampFirst(row: WallRow, first: number): number {
    return Math.max(0, Math.min(first, row.items.length - this.getPageSize(row)));
  }

  private findSuccessor(formerIndex: number, rows: readonly AnyRow[]): number {
    for (const former of this.rows.slice(formerIndex)) {
      const index = rows.findIndex(({ id }) => id === former.id);
      if (index >= 0) return index;
    }
    return Math.max(0, rows.length - 1);
  }
}
