import type { PositionReport } from './nativePlayer';

/** In the seconds of the position reports. An end of 0 is open. */
export interface Boundaries {
  readonly begin: number;
  readonly end: number;
}

export const NO_BOUNDARIES: Boundaries = { begin: 0, end: 0 };

const TYPES_WITH_A_BEGINNING = ['VOD', 'TSTV', 'NPVR'];

/** A programme that is still being broadcast or recorded grows like a live stream, but counts from its beginning. */
export function countsFromEpoch(contentType: string | undefined, isGrowing: boolean): boolean {
  return isGrowing && !hasBeginning(contentType);
}

export function hasBeginning(contentType: string | undefined): boolean {
  return TYPES_WITH_A_BEGINNING.includes(contentType ?? '');
}

export function narrowToBoundaries(report: PositionReport, { begin, end }: Boundaries): PositionReport {
  const beginPosition = Math.max(report.beginPosition, begin);
  // A live stream plays a little beyond what a seek can reach, so a boundary that is set there may lie past the window.
  const endPosition = Math.max(beginPosition, Math.min(report.endPosition, end || Infinity));
  return { beginPosition, endPosition, position: report.position };
}

export function nearestInWindow(position: number, { beginPosition, endPosition }: PositionReport): number {
  return Math.min(Math.max(position, beginPosition), endPosition);
}
