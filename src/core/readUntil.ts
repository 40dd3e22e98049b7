import { SECOND_MS } from './time';
import { delay } from './timers';

const READ_EVERY_MS = SECOND_MS;
const LONGEST_WAIT_MS = 8 * SECOND_MS;

/**
 * Reads again until the back office shows what it has just done, which may take it some seconds. Answers what is there in
 * the end.
 */
export async function readUntil<Found>(isThere: (found: Found) => boolean, read: () => Promise<Found>): Promise<Found> {
  for (let waitedMs = 0; ; waitedMs += READ_EVERY_MS) {
    const found = await read();
    if (isThere(found) || waitedMs >= LONGEST_WAIT_MS) return found;
    await delay(READ_EVERY_MS);
  }
}
