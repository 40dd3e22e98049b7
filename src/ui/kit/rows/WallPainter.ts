import type { Size } from '../../../model/pictures/Picture';
import { Slides } from '../../foundation/animation/Slides';
import type { Row } from './Row';
import type { WallFocus } from './WallFocus';

type Part = 'stack' | 'cursor' | 'ring' | 'previous' | 'next';

/** By how much the focused item grows. A long one would leave its place; one that has more room has grown already. */
export function getGrowth({ frameSize, focusedItemWidth }: Pick<Row, 'frameSize' | 'focusedItemWidth'>): number {
  return focusedItemWidth ? 1 : 1 + Math.min(0.06, 24 / frameSize.width);
}

const SHRUNK = 'scale(1)';

export interface WallLook {
  readonly hasFocus: boolean;
  readonly isPointing: boolean;
  /** Only then the focused item is grown: on the way it would cost a fifth of each key's work. */
  readonly isResting: boolean;
  readonly isAnimated: boolean;
  readonly isGrowing: boolean;
}

/** Writes a wall's focus and scroll positions to its elements: only what has changed, and it never measures. */
export class WallPainter {
  private readonly parts: { [Name in Part]?: HTMLElement | null } = {};
  private readonly strips = new Map<string, HTMLElement>();
  private readonly slides = new Slides();
  private marked?: Element;
  private grown?: HTMLElement;
  /** Without it, whatever is under way only grows. */
  private isMoving = false;
  private frameSize?: Size;

  readonly refs = {
    stack: this.refTo('stack'),
    /** Lies over the items of the focused row, and carries ring and paging arrows. */
    cursor: this.refTo('cursor'),
    ring: this.refTo('ring'),
    previous: this.refTo('previous'),
    next: this.refTo('next'),
  };

  get isSliding(): boolean {
    return this.isMoving && this.slides.isUnderWay;
  }

  setStrip(rowId: string, strip: HTMLElement | null): void {
    if (strip) this.strips.set(rowId, strip);
    else this.strips.delete(rowId);
  }

  paint(wall: WallFocus<Row>, { hasFocus, isPointing, isResting, isAnimated, isGrowing }: WallLook): void {
    const { stack, cursor, ring, previous, next } = this.parts;
    const { row } = wall;
    if (!stack || !cursor || !ring || !row) return;

    if (isGrowing) this.isMoving = isAnimated;
    const { x, y } = wall.getFocusShift();
    this.slides.shift(stack, 0, -wall.getRowTop(wall.topRowIndex), isAnimated);
    this.slides.shift(cursor, 0, y + row.headerHeight, isAnimated);
    const growth = isResting ? getGrowth(row) : 1;
    this.slides.transform(ring, `translate(${x}px, 0) scale(${growth})`, isAnimated || isGrowing);
    for (const other of wall.rows) {
      const strip = this.strips.get(other.id);
      if (strip) this.paintRow(wall, other, strip, isAnimated);
    }
    this.slides.endArrived();

    const { frameSize, focusedItemWidth = frameSize.width } = row;
    if (frameSize !== this.frameSize) {
      this.frameSize = frameSize;
      ring.style.width = `${focusedItemWidth}px`;
      ring.style.setProperty('--ring-radius', row.isRound ? '50%' : '');
      cursor.style.height = `${frameSize.height}px`;
    }
    const { actionIndex } = wall;
    setHidden(ring, !hasFocus || actionIndex !== undefined);
    setHidden(previous, !(isPointing && hasFocus && wall.canPage(-1)));
    setHidden(next, !(isPointing && hasFocus && wall.canPage(1)));

    const strip = this.strips.get(row.id);
    const item =
      actionIndex === undefined
        ? strip?.querySelector(`[data-index="${wall.getPlace(row).index}"]`)
        : strip?.parentElement?.querySelector(`[data-action="${actionIndex}"]`);
    // The ring stands in for an item that isn't there yet.
    this.mark(hasFocus ? (item ?? ring) : undefined);
    const mayGrow = growth > 1 && hasFocus && actionIndex === undefined && item instanceof HTMLElement;
    this.grow(mayGrow ? item : undefined, growth, isGrowing);
  }

  private paintRow(wall: WallFocus<Row>, row: Row, strip: HTMLElement, isAnimated: boolean): void {
    this.slides.shift(strip, wall.getRowShift(row), 0, isAnimated);
    if (row.actions) strip.parentElement?.classList.toggle('wall-row-acting', wall.showsActions(row));
    if (!row.focusedItemWidth) return;
    const wide = strip.querySelector(`[data-index="${wall.getPlace(row).index}"]`);
    const former = strip.querySelector('.wall-wide-item');
    if (wide === former) return;
    former?.classList.remove('wall-wide-item');
    wide?.classList.add('wall-wide-item');
  }

  private grow(item: HTMLElement | undefined, growth: number, isAnimated: boolean): void {
    if (item === this.grown) return;
    if (this.grown) this.slides.transform(this.grown, SHRUNK, isAnimated);
    if (item) this.slides.transform(item, `scale(${growth})`, isAnimated, SHRUNK);
    this.grown = item;
  }

  private refTo(part: Part) {
    return (element: HTMLElement | null): void => {
      this.parts[part] = element;
    };
  }

  private mark(element: Element | undefined): void {
    if (element === this.marked) return;
    this.marked?.removeAttribute('data-focused');
    element?.setAttribute('data-focused', 'true');
    this.marked = element;
  }
}

function setHidden(element: HTMLElement | null | undefined, isHidden: boolean): void {
  if (element && element.hidden !== isHidden) element.hidden = isHidden;
}
