import type { EventEmitter, EventMap } from './EventEmitter';
import { startTimer } from './timers';

class EventTimeoutError extends Error {}

export function isEventTimeoutException(error: unknown): boolean {
  return error instanceof EventTimeoutError;
}

/** The first value of the event's next emission. Without a limit it waits as long as that takes. */
export function awaitEvent<Events extends EventMap<Events>, Name extends keyof Events>(
  name: Name,
  emitter: EventEmitter<Events>,
  timeoutMs?: number,
): Promise<Events[Name][0]> {
  return new Promise((resolve, reject) => {
    const stopListening = emitter.once(name, (...values) => {
      cancelTimer?.();
      resolve(values[0]);
    });
    const expire = () => {
      stopListening();
      reject(new EventTimeoutError(`No event "${String(name)}" within ${timeoutMs} ms`));
    };
    const cancelTimer = timeoutMs === undefined ? undefined : startTimer(timeoutMs, expire);
  });
}
