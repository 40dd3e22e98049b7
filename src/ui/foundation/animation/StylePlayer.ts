import type { Unsubscribe } from '../../../core/EventEmitter';
import { compareArrays } from '../../../core/lists';
import type { StyleTrack } from './animatedStyle';
import { animate } from './browserMotion';

const FRAME_MS = 1000 / 60;
/** The browser draws straight lines between keyframes; with this many no eye finds the corners. */
const MOST_STEPS = 24;

interface Shown {
  readonly signature: readonly unknown[];
  readonly animation?: Animation;
}

/** Shows tracks on an element: sets where each will end, and gives the way there to the browser as keyframes. */
export class StylePlayer {
  private readonly shownByName = new Map<string, Shown>();

  constructor(private readonly element: HTMLElement) {}

  /** Replaces the former tracks; those that go the same way play on. Follows the values until the answer is called. */
  play(tracks: ReadonlyMap<string, StyleTrack>): Unsubscribe {
    for (const [name, { animation }] of this.shownByName) {
      if (tracks.has(name)) continue;
      animation?.cancel();
      this.shownByName.delete(name);
      Reflect.set(this.element.style, name, '');
    }
    const subscriptions = [...tracks].flatMap(([name, track]) => {
      this.show(name, track);
      return track.nodes.map(({ source }) => source.on('change', () => this.show(name, track)));
    });
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  private show(name: string, track: StyleTrack): void {
    const courses = track.nodes.map(({ source }) => source.course);
    const endText = track.textAt(Number.POSITIVE_INFINITY);
    const signature = [endText, ...courses];
    const former = this.shownByName.get(name);
    if (former && compareArrays(former.signature, signature)) return;

    former?.animation?.cancel();
    Reflect.set(this.element.style, name, endText);
    const endMs = Math.max(...courses.map((course) => course.endMs));
    this.shownByName.set(name, { signature, animation: this.animate(name, track, endMs) });
  }

  // One animation for each property, so that a width doesn't pull an opacity off the compositor.
  private animate(name: string, track: StyleTrack, endMs: number): Animation | undefined {
    const nowMs = performance.now();
    const durationMs = endMs - nowMs;
    if (durationMs <= 0) return undefined;
    const steps = Math.min(MOST_STEPS, Math.ceil(durationMs / FRAME_MS));
    const keyframes = Array.from({ length: steps + 1 }, (_, step) => ({
      [name]: track.textAt(nowMs + (durationMs * step) / steps),
    }));
    return animate(this.element, keyframes, durationMs);
  }
}
