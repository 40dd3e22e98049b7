/*
 * Keeps one position that changes only through `moveTo`, and passes moves and errors on to
 * watchers through a private emitter.
 */
import { EventEmitter } from '../../core/EventEmitter';
import type { GeolocationService, GeoPosition } from '../geolocation';
import { PERMISSION_DENIED } from '../geolocation';

export class FakeGeolocation implements GeolocationService {
  /** What the viewer says when asked, and when. */
  answer = Promise.resolve(true);
  timesAsked = 0;
  private position: GeoPosition = { coords: { latitude: 32.08, longitude: 34.78 } };
  private readonly events = new EventEmitter<{ move: [GeoPosition]; error: [unknown] }>();

  get isWatched(): boolean {
    // Asking about "move" is enough, because `watch` adds and removes both listeners together.
    return this.events.hasListeners('move');
  }

  moveTo(latitude: number, longitude: number): void {
    this.position = { coords: { latitude, longitude } };
    this.events.notify('move', this.position);
  }

  withdrawPermission(): void {
    // Reaches only those watching now; `requestPermission` and `getCurrentPosition` answer as
    // before.
    this.events.notify('error', { code: PERMISSION_DENIED });
  }

  requestPermission(): Promise<boolean> {
    this.timesAsked += 1;
    return this.answer;
  }

  async getCurrentPosition(): Promise<GeoPosition> {
    return this.position;
  }

  watch(_options: unknown, onPosition: (position: GeoPosition) => void, onError: (error: unknown) => void): () => void {
    // A watcher isn't told the present position, only later moves.
    const stops = [this.events.on('move', onPosition), this.events.on('error', onError)];
    return () => {
      for (const stop of stops) stop();
    };
  }
}
