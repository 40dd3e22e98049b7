import { createRef } from 'react';
import { t } from '../../../i18n/i18n';
import type { Size } from '../../../model/pictures/Picture';
import { Slides } from '../../foundation/animation/Slides';
import { blurNatively, focusNatively } from '../focus/platformFocus';
import type { Row } from './Row';
import type { WallFocus } from './WallFocus';

const SHRUNK = 'scale(1)';

export interface WallLook {
  readonly hasFocus: boolean;
  /** Only then the focused item is grown: on the way it would cost a fifth of each key's work. */
  readonly isResting: boolean;
  readonly isAnimated: boolean;
  readonly isGrowing: boolean;
}

/** Writes a wall's focus and scroll positions to its elements: only what has changed, and it never measures. */
export class WallPainter {
  readonly stack = createRef<HTMLDivElement>();
  /** Lies over the items of the focused row, and carries the ring and what the mouse can press there. */
  readonly cursor = createRef<HTMLDivElement>();
  readonly ring = createRef<HTMLDivElement>();
  private readonly strips = new Map<string, HTMLElement>();
  private readonly slides = new Slides();
  private marked?: Element;
  private told?: HTMLElement;
  private grown: HTMLElement | null = null;
  /** Without it, whatever is under way only grows. */
  private isMoving = false;
  private frameSize?: Size;

  get isSliding(): boolean {
    return this.isMoving && this.slides.isUnderWay;
  }

  /** The ring stands in for the focused item, which isn't there yet. */
  get isWaiting(): boolean {
    return this.marked !== undefined && this.marked === this.ring.current;
  }

  setStrip(rowId: string, strip: HTMLElement | null): void {
    if (strip) this.strips.set(rowId, strip);
    else this.strips.delete(rowId);
  }

  /** A move needs only `paint`, which paints the focused row alone. */
  paintRows(wall: WallFocus<Row>): void {
    for (const row of wall.rows) this.paintRow(wall, row, false);
  }

  paint(wall: WallFocus<Row>, { hasFocus, isResting, isAnimated, isGrowing }: WallLook): void {
    const [stack, cursor, ring] = [this.stack.current, this.cursor.current, this.ring.current];
    const { row } = wall;
    if (!stack || !cursor || !ring || !row) return;

    if (!hasFocus) this.slides.takeRails();
    this.slides.laysRails = hasFocus && !isResting;
    if (isGrowing) this.isMoving = isAnimated;
    const { x, y } = wall.getFocusShift();
    this.slides.shift(stack, 0, -wall.scroll.getRowTop(wall.scroll.topRowIndex), isAnimated);
    this.slides.shift(cursor, 0, y + row.headerHeight, isAnimated);
    const growth = (isResting && row.growth) || 1;
    this.slides.transform(ring, `translate(${x}px, 0) scale(${growth})`, isAnimated || isGrowing);
    this.paintRow(wall, row, isAnimated);
    this.slides.endArrived();

    const { frameSize, focusedItemWidth = frameSize.width } = row;
    if (frameSize !== this.frameSize) {
      this.frameSize = frameSize;
      ring.style.width = `${focusedItemWidth}px`;
      ring.style.setProperty('--ring-radius', row.isRound ? '999px' : row.isSquare ? '0' : '');
      cursor.style.height = `${frameSize.height}px`;
    }
    if (ring.hidden === hasFocus) ring.hidden = !hasFocus;

    const item = findItem(this.strips.get(row.id), wall.getPlace(row).index);
    this.mark(hasFocus ? (item ?? ring) : undefined);
    this.grow(hasFocus && growth > 1 ? item : null, growth, isGrowing);
  }

  /** For the next key, which is most often one along the row. */
  prepareMove({ row }: WallFocus<Row>): void {
    const strip = row && this.strips.get(row.id);
    this.slides.takeRails(strip);
    // A desktop's keys rest sooner than a slide ends, and a rail would cut it short.
    if (strip && !this.slides.isSliding(strip)) this.slides.layRail(strip, 'x');
  }

  /** The browser's focus follows once the keys rest, and a screen reader tells what the item is and where it stands. */
  tellFocus(wall: WallFocus<Row>): void {
    const item = this.marked instanceof HTMLElement && this.marked !== this.ring.current ? this.marked : undefined;
    if (!item || item === this.told) return;
    this.forgetFocus();
    this.told = item;
    item.setAttribute('aria-description', t('swimlane.place', wall.countItems()));
    focusNatively(item, false);
  }

  forgetFocus(): void {
    if (this.told) blurNatively(this.told);
    this.told = undefined;
  }

  private paintRow(wall: WallFocus<Row>, row: Row, isAnimated: boolean): void {
    const strip = this.strips.get(row.id);
    if (!strip) return;
    this.slides.shift(strip, wall.getRowShift(row), 0, isAnimated);
    if (!row.focusedItemWidth) return;
    const wide = findItem(strip, wall.getPlace(row).index);
    const former = strip.querySelector('.wall-wide-item');
    if (wide === former) return;
    former?.classList.remove('wall-wide-item');
    wide?.classList.add('wall-wide-item');
  }

  private grow(item: HTMLElement | null, growth: number, isAnimated: boolean): void {
    if (item === this.grown) return;
    if (this.grown) this.slides.transform(this.grown, SHRUNK, isAnimated);
    if (item) this.slides.transform(item, `scale(${growth})`, isAnimated, SHRUNK);
    this.grown = item;
  }

  private mark(element: Element | undefined): void {
    if (element === this.marked) return;
    this.marked?.removeAttribute('data-focused');
    element?.setAttribute('data-focused', 'true');
    this.marked = element;
  }
}

function findItem(strip: HTMLElement | undefined, index: number): HTMLElement | null {
  return strip?.querySelector<HTMLElement>(`[data-index="${index}"]`) ?? null;
}
