import { animate } from './browserMotion';

export interface Place {
  readonly x: number;
  readonly y: number;
}

/** Further than any list reaches, and little enough for each place to be exact. */
const LENGTH_PX = 2 ** 18;

/**
 * Along which an element jumps while a key is held: an animation that stands still, and whose time is the place. A style
 * that moves an element has the browser draw up all layers of the page anew, a third of the work of such a frame.
 */
export class Rail {
  private constructor(
    private readonly animation: Animation,
    private readonly axis: keyof Place,
    /** On the other axis. */
    private readonly offset: number,
  ) {}

  /** None for a slanting way, nor where there are no animations. */
  static lay(element: HTMLElement, from: Place, to: Place): Rail | undefined {
    if (from.x !== to.x && from.y !== to.y) return undefined;
    const axis = from.x === to.x ? 'y' : 'x';
    const ends = [-LENGTH_PX / 2, LENGTH_PX / 2].map((end) => ({ transform: describePlace({ ...to, [axis]: end }) }));
    const animation = animate(element, ends, LENGTH_PX);
    if (!animation) return undefined;
    animation.pause();
    return new Rail(animation, axis, offsetOf(to, axis));
  }

  leadsTo(place: Place): boolean {
    return offsetOf(place, this.axis) === this.offset;
  }

  jumpTo(place: Place): void {
    this.animation.currentTime = place[this.axis] + LENGTH_PX / 2;
  }

  remove(): void {
    this.animation.cancel();
  }
}

export function describePlace({ x, y }: Place): string {
  return `translate(${x}px, ${y}px)`;
}

function offsetOf({ x, y }: Place, axis: keyof Place): number {
  return axis === 'x' ? y : x;
}
