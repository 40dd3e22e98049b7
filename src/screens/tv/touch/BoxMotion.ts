import { animate } from '../../../ui/foundation/animation/browserMotion';
import { motion } from '../../../ui/foundation/dimensions';
import { getScreenInfo } from '../../../ui/foundation/screenInfo';
import type { Box } from './playerBoxes';

/** Moves an element between boxes by transforms alone. It is laid out anew once, for where it comes to rest. */
export class BoxMotion {
  private element: HTMLElement | null = null;
  private box: Box | undefined;
  private shown: Box | undefined;
  private screen = getScreenInfo();

  /** The element has been laid out there. It glides from where it was seen last, unless the window has changed. */
  rest(element: HTMLElement | null, box: Box): void {
    const { shown, screen } = this;
    this.element = element;
    this.box = box;
    this.shown = box;
    this.screen = getScreenInfo();
    if (!element) return;
    element.style.transform = '';
    if (shown && screen === this.screen) this.glide(shown, box);
  }

  /** Shows it as if it stood there. */
  draw(box: Box): void {
    if (!this.element || !this.box) return;
    this.shown = box;
    this.element.style.transform = transformBetween(this.box, box);
  }

  /** Without a box it goes back to where it rests. */
  send(box = this.box, onArrival?: () => void): void {
    const from = this.shown;
    if (!from || !box) return;
    this.draw(box);
    const glide = this.glide(from, box);
    if (glide) glide.onfinish = () => onArrival?.();
    else onArrival?.();
  }

  private glide(from: Box, to: Box): Animation | undefined {
    const { element, box } = this;
    if (!element || !box) return undefined;
    const keyframes = [from, to].map((place) => ({ transform: transformBetween(box, place) }));
    return animate(element, keyframes, { duration: motion.regularMs, easing: motion.easeOut });
  }
}

/** From the upper left corner. */
function transformBetween(from: Box, to: Box): string {
  const [x, y] = [to.x - from.x, to.y - from.y];
  return `translate(${x}px, ${y}px) scale(${to.width / from.width}, ${to.height / from.height})`;
}
