import { isMobile } from '../../../platform/flags';
import { margins, size } from '../../../ui/foundation/scales';
import type { GuideSlot } from '../data/ChannelProgrammes';
import { pointsPerHour } from './gridDimensions';
import type { TimeScale } from './TimeScale';

/** Between two cells of a row, and two rows. */
export const CELL_GAP = margins.xsmall;
/** A narrower one has no room for a word. */
const LEAST_TEXT_WIDTH = size(72, 48);
const NARROW = 'guide-cell-narrow';
/** A cell of which less than half an hour is in sight needs all its room for the title. */
const LEAST_MARK_WIDTH = pointsPerHour / 2 - CELL_GAP;

export interface StripOptions {
  /** Where what is in sight begins: texts begin there or later. */
  readonly startMs?: number;
  /** Describes its cells anew. */
  readonly isStale?: boolean;
  /** Leaves the texts that are there where they are, since moving one costs as much as a new one. */
  readonly isHurried?: boolean;
}

export interface CellContent {
  readonly text: string;
  readonly className: string;
  /** After the text. */
  readonly mark?: Node;
}

interface Cell {
  readonly element: HTMLElement;
  readonly text: Text;
  slot?: GuideSlot;
  className: string;
  x: number;
  width: number;
  /** How far its start is out of sight. */
  hidden: number;
  mark?: Node;
  isNamed: boolean;
}

/** A line of cells in time, whose elements are used again and again. */
export class CellStrip {
  readonly element = document.createElement('div');
  private readonly cells = new Map<number, Cell>();
  private readonly spareCells: Cell[] = [];

  constructor(
    private readonly scale: TimeScale,
    private readonly describe: (slot: GuideSlot) => CellContent,
    private readonly role?: 'gridcell',
  ) {
    // A browser that translates the page puts its own texts in place of those that are written to here.
    this.element.setAttribute('translate', 'no');
  }

  show(slots: readonly GuideSlot[], { startMs = -Infinity, isStale, isHurried }: StripOptions = {}): void {
    const starts = new Set(slots.map((slot) => slot.startMs));
    for (const [start, cell] of this.cells) {
      if (starts.has(start)) continue;
      this.cells.delete(start);
      this.spareCells.push(cell);
    }
    const startX = this.scale.toX(startMs);
    for (const slot of slots) {
      const cell = this.cells.get(slot.startMs) ?? this.takeCell(slot.startMs);
      const isDrawn = isStale || !isSameSlot(cell.slot, slot);
      if (isDrawn) this.draw(cell, slot);
      if (isDrawn || !isHurried) this.setHidden(cell, Math.max(0, Math.min(startX - cell.x, cell.width)));
    }
    for (const { element } of this.spareCells) if (!element.hidden) element.hidden = true;
  }

  findCell({ startMs }: GuideSlot): HTMLElement | undefined {
    return this.cells.get(startMs)?.element;
  }

  /** For a screen reader, which also goes by their order in the document. Until then a cell is called by its text. */
  nameCells(getName: (slot: GuideSlot) => string): void {
    const { activeElement } = document;
    let next = this.element.firstChild;
    for (const [, cell] of [...this.cells].sort(([one], [other]) => one - other)) {
      const { element, slot } = cell;
      if (element === next) next = next.nextSibling;
      else this.element.insertBefore(element, next);
      if (cell.isNamed || !slot) continue;
      element.setAttribute('aria-label', getName(slot));
      cell.isNamed = true;
    }
    // An element that is moved loses it.
    if (activeElement instanceof HTMLElement && activeElement !== document.activeElement) {
      activeElement.focus({ preventScroll: true });
    }
  }

  clear(): void {
    this.show([]);
    for (const cell of this.spareCells) cell.slot = undefined;
  }

  private takeCell(startMs: number): Cell {
    const cell = this.spareCells.pop() ?? this.createCell();
    cell.slot = undefined;
    if (cell.element.hidden) cell.element.hidden = false;
    this.cells.set(startMs, cell);
    return cell;
  }

  private createCell(): Cell {
    const element = document.createElement('div');
    if (this.role) element.setAttribute('role', this.role);
    // On a big screen only one of them ever has the browser's focus.
    if (this.role && isMobile) element.tabIndex = -1;
    const text = document.createTextNode('');
    element.append(text);
    this.element.append(element);
    return { element, text, className: '', x: NaN, width: NaN, hidden: 0, isNamed: false };
  }

  private draw(cell: Cell, slot: GuideSlot): void {
    const { element } = cell;
    const { x, width } = this.scale.place(slot);
    if (x !== cell.x) element.style[this.scale.side] = `${x}px`;
    if (width !== cell.width) element.style.width = `${Math.max(0, width - CELL_GAP)}px`;
    const { text, className, mark } = this.describe(slot);
    if (cell.isNamed) element.removeAttribute('aria-label');
    Object.assign(cell, { slot, x, width, className, hidden: NaN, isNamed: false });
    if (cell.text.data !== text) cell.text.data = text;
    if (mark || cell.mark) this.setMark(cell, mark);
  }

  private setMark(cell: Cell, mark: Node | undefined): void {
    const { element, text } = cell;
    if (mark && cell.mark) {
      element.replaceChild(mark, cell.mark);
    } else if (mark) {
      // Only in an element of its own is a long text cut short before the mark.
      const title = document.createElement('span');
      title.append(text);
      element.append(title, mark);
    } else {
      element.textContent = '';
      element.append(text);
    }
    cell.mark = mark;
  }

  private setHidden(cell: Cell, hidden: number): void {
    if (hidden === cell.hidden) return;
    cell.hidden = hidden;
    const { element, width } = cell;
    const widthClass = findWidthClass(width - hidden);
    const className = `${cell.className} ${widthClass}`;
    if (element.className !== className) element.className = className;
    const indent =
      widthClass === NARROW ? `${Math.min(hidden, width - CELL_GAP)}px` : `calc(var(--cell-padding) + ${hidden}px)`;
    element.style[this.scale.isRtl ? 'paddingRight' : 'paddingLeft'] = hidden ? indent : '';
  }
}

function isSameSlot(held: GuideSlot | undefined, slot: GuideSlot): boolean {
  return held?.endMs === slot.endMs && held.event === slot.event && held.isLoading === slot.isLoading;
}

function findWidthClass(width: number): string {
  if (width < LEAST_TEXT_WIDTH) return NARROW;
  return width < LEAST_MARK_WIDTH ? 'guide-cell-tight' : '';
}
