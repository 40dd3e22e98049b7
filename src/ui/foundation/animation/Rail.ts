import { animate } from './browserMotion';

export interface Place {
  readonly x: number;
  readonly y: number;
}

export type Axis = keyof Place;

/** Further than a row of some thousand channels reaches, and little enough for each place to be exact. */
const LENGTH_PX = 2 ** 22;

/**
 * Along which an element jumps while a key is held: an animation that stands still, and whose time is the place. A style
 * that moves an element has the browser draw up all layers of the page anew, a third of the work of such a frame.
 */
export class Rail {
  private constructor(
    private readonly animation: Animation,
    private readonly axis: Axis,
  ) {}

  /** None where there are no animations. */
  static lay(element: HTMLElement, place: Place, axis: Axis): Rail | undefined {
    const ends = [-LENGTH_PX / 2, LENGTH_PX / 2].map((end) => ({
      transform: describePlace({ ...place, [axis]: end }),
    }));
    const animation = animate(element, ends, LENGTH_PX);
    if (!animation) return undefined;
    animation.pause();
    const rail = new Rail(animation, axis);
    rail.jumpTo(place);
    return rail;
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
