import { withinBoundaries } from '../../../core/numbers';
import { isTV } from '../../../platform/flags';
import { markInteraction } from '../../foundation/animation/interactions';
import { Slides } from '../../foundation/animation/Slides';
import { dimensions, motion } from '../../foundation/dimensions';
import { getScreenInfo } from '../../foundation/screenInfo';
import { focusManager } from '../focus/FocusManager';
import { getFocusedElement } from '../focus/platformFocus';
import { keyboardApi } from '../input/keyboardApi';
import { nativeActionEmitter } from '../input/nativeActionEmitter';
import type { ScrollExtent, Span } from './scrollGeometry';
import { extentOf, limitOffset, offsetToReveal } from './scrollGeometry';
import type { ScrollMetrics } from './scrollViewProps';

export interface SliderSetting {
  readonly viewport: HTMLElement | null;
  readonly content: HTMLElement | null;
  readonly thumb: HTMLElement | null;
  readonly horizontal: boolean;
  readonly isRtl: boolean;
  onMove(): void;
}

type Sizes = Pick<ScrollMetrics, 'contentSize' | 'layoutMeasurement'>;

const FOCUSABLE = '[tabindex="0"]';
const FOCUS_MARGIN = dimensions.margins.xxxxLarge;
const LEAST_THUMB_LENGTH = dimensions.margins.xxLarge;

/** Scrolls the content of a clipped view by its transform, which repaints nothing and renders nothing. */
export class ContentSlider {
  private readonly slides = new Slides();
  private offset = 0;
  private sizes?: Sizes;
  /** What the view last moved to show, unless it has been scrolled since. */
  private followed?: { readonly element: Element; showAgain(): void };

  constructor(private readonly getSetting: () => SliderSetting) {}

  readonly getMetrics = (): ScrollMetrics => {
    if (!nativeActionEmitter.isKeyHeld) this.forgetSizes();
    this.sizes ??= this.measureSizes();
    const contentOffset = this.getSetting().horizontal ? { x: this.offset, y: 0 } : { x: 0, y: this.offset };
    return { contentOffset, ...this.sizes };
  };

  /** After each render. Between two renders a held key measures no more than once. */
  forgetSizes(): void {
    this.sizes = undefined;
  }

  private measureSizes(): Sizes {
    const { viewport, content } = this.getSetting();
    // The view's own scroll size won't do: it shrinks as the content is moved.
    const padding = spacingOf(viewport, 'padding');
    const margin = spacingOf(content, 'margin');
    return {
      contentSize: {
        width: Math.max(content?.offsetWidth ?? 0, content?.scrollWidth ?? 0) + padding.x + margin.x,
        height: Math.max(content?.offsetHeight ?? 0, content?.scrollHeight ?? 0) + padding.y + margin.y,
      },
      layoutMeasurement: { width: viewport?.clientWidth ?? 0, height: viewport?.clientHeight ?? 0 },
    };
  }

  getExtent(): ScrollExtent {
    const { viewport, horizontal } = this.getSetting();
    const extent = extentOf(this.getMetrics(), horizontal);
    const isTypedIn = isTV && keyboardApi.isKeyboardFocused() && viewport?.contains(document.activeElement);
    if (!viewport || !isTypedIn || horizontal || extent.visible === 0) return extent;
    // A television's keyboard covers the lower half of the screen, and tells nobody its height.
    const { size, scale } = getScreenInfo();
    const aboveKeyboard = size.height / 2 - viewport.getBoundingClientRect().top / scale;
    return { ...extent, visible: withinBoundaries(1, extent.visible, aboveKeyboard) };
  }

  /** Answers whether anything has moved. */
  moveTo(wanted: number, isAnimated: boolean, extent = this.getExtent()): boolean {
    const { content, onMove } = this.getSetting();
    // A view in a hidden screen has no size, and keeps its place for its return.
    if (!content || extent.visible === 0) return false;
    this.followed = undefined;
    const offset = Math.round(limitOffset(wanted, extent));
    this.shift(content, -offset, isAnimated);
    this.placeThumb({ ...extent, offset }, isAnimated);
    if (offset === this.offset) return false;

    this.offset = offset;
    markInteraction(isAnimated ? motion.regularMs : 0);
    onMove();
    return true;
  }

  /** After a change of size. */
  refit(): void {
    this.forgetSizes();
    focusManager.updateNodeGeometry();
    if (!this.keepFocusInSight()) this.moveTo(this.offset, false);
  }

  /** What arrives or grows before the focused element pushes it away. Answers whether there is one to follow. */
  keepFocusInSight(): boolean {
    if (!this.followed?.element.contains(getFocusedElement())) return false;
    this.followed.showAgain();
    return true;
  }

  reveal(element: Element, isAnimated: boolean): void {
    const span = this.spanOf(element);
    const extent = this.getExtent();
    const spanAt = (index: number) =>
      this.spanOf(Array.from(this.getSetting().content?.querySelectorAll(FOCUSABLE) ?? []).at(index) ?? element);
    const options = {
      margin: FOCUS_MARGIN,
      // Getters, because they are asked only near an end, and each has to measure.
      get isFirst() {
        return span.start < spanAt(0).end - 1;
      },
      get isLast() {
        return span.end > spanAt(-1).start + 1;
      },
    };
    this.moveTo(offsetToReveal(span, extent, options), isAnimated, extent);
    this.followed = { element, showAgain: () => this.reveal(element, false) };
  }

  /** Brings the element, or the interval that holds it, to where the content's padding ends. */
  pin(element: Element, isAnimated: boolean, interval?: number): void {
    const { content, horizontal, isRtl } = this.getSetting();
    const padding = spacingOf(content, 'padding');
    const before = horizontal ? padding[isRtl ? 'right' : 'left'] : padding.top;
    const { start, end } = this.spanOf(element);
    const offset = interval ? Math.floor(((start + end) / 2 - before) / interval) * interval : start - before;
    this.moveTo(offset, isAnimated);
    this.followed = { element, showAgain: () => this.pin(element, false, interval) };
  }

  /** A browser scrolls even a view that only clips, to show a caret or what the Tab key has reached. */
  undoNativeScroll(): void {
    const { viewport, horizontal } = this.getSetting();
    if (!viewport) return;
    if (viewport.scrollTop !== 0) viewport.scrollTop = 0;
    // Old engines count from the left edge in both directions; this is beyond the start for all of them.
    if (horizontal) viewport.scrollLeft = this.getSetting().isRtl ? viewport.scrollWidth : 0;
  }

  /** Measured against the content, which moves along with the element: a slide under way changes nothing. */
  private spanOf(element: Element): Span {
    const { content, horizontal, isRtl } = this.getSetting();
    if (!content?.offsetWidth) return { start: 0, end: 0 };
    const outer = content.getBoundingClientRect();
    const inner = element.getBoundingClientRect();
    const scale = outer.width / content.offsetWidth;
    const fromSide = isRtl ? outer.right - inner.right : inner.left - outer.left;
    const start = (horizontal ? fromSide : inner.top - outer.top) / scale + this.leadOf(content);
    return { start, end: start + (horizontal ? inner.width : inner.height) / scale };
  }

  /** The view's padding and the content's margin before the content. */
  private leadOf(content: HTMLElement): number {
    const { viewport, horizontal, isRtl } = this.getSetting();
    if (!horizontal) return content.offsetTop;
    return isRtl ? (viewport?.clientWidth ?? 0) - content.offsetLeft - content.offsetWidth : content.offsetLeft;
  }

  private placeThumb({ offset, visible, total }: ScrollExtent, isAnimated: boolean): void {
    const { thumb, horizontal } = this.getSetting();
    if (!thumb) return;
    const isNeeded = total - visible > 1;
    const length = isNeeded ? Math.max(LEAST_THUMB_LENGTH, Math.round((visible * visible) / total)) : 0;
    thumb.style[horizontal ? 'width' : 'height'] = `${length}px`;
    if (isNeeded) this.shift(thumb, ((visible - length) * offset) / (total - visible), isAnimated);
  }

  private shift(element: HTMLElement, distance: number, isAnimated: boolean): void {
    const { horizontal, isRtl } = this.getSetting();
    if (horizontal) this.slides.shift(element, isRtl ? -distance : distance, 0, isAnimated);
    else this.slides.shift(element, 0, distance, isAnimated);
  }
}

function spacingOf(element: Element | null, kind: 'padding' | 'margin') {
  const style = element && getComputedStyle(element);
  const at = (side: 'Top' | 'Bottom' | 'Left' | 'Right') => Number.parseFloat(style?.[`${kind}${side}`] ?? '') || 0;
  const [left, right, top] = [at('Left'), at('Right'), at('Top')];
  return { left, right, top, x: left + right, y: top + at('Bottom') };
}
