import { broadcastNowMs } from '../core/serverClock';

/** How long ago that happened of which the reporters are being told. */
let latenessMs = 0;

/** They take their times at once, so all that they hear in `tell` happened so long ago. */
export function tellLate(byMs: number, tell: () => void): void {
  latenessMs = byMs;
  try {
    tell();
  } finally {
    latenessMs = 0;
  }
}

/** For all times in reports: a device may have lost its date. */
export function reportNowMs(): number {
  return Math.round(broadcastNowMs() - latenessMs);
}

/** For lengths of time, without that for which the device has slept. */
export function reportTickMs(): number {
  return performance.now() - latenessMs;
}
