import { AD_TIME_S } from './adBreaks';
import type { StreamSubject } from './streamSource';
import { LONGEST_DURATION_S } from './streamSource';
import { SEGMENT_S } from './tracks';

export const LIVE_WINDOW_S = 10 * 60;

/** A player works from a manifest that is some seconds old: what has just left the window is still served. */
const GRACE_S = 10;

/** Segment n starts at n segment durations: after the epoch in a live stream, after its start in any other. */
export interface SegmentRange {
  readonly first: number;
  /** The first that is not in the range. */
  readonly end: number;
}

/** Fragments are served whole, so a stream may be up to a segment longer than its subject. */
export function playingTimeS({ durationS, hasAds }: StreamSubject & { kind: 'onDemand' }): number {
  return Math.ceil(durationS / SEGMENT_S) * SEGMENT_S + (hasAds ? AD_TIME_S : 0);
}

/** A live segment appears when its last moment has passed, as it does behind a real encoder. */
export function listedSegments(subject: StreamSubject, segmentS: number, nowMs: number): SegmentRange {
  if (subject.kind === 'onDemand') return { first: 0, end: Math.ceil(playingTimeS(subject) / segmentS) };
  const nowS = nowMs / 1000;
  if (subject.kind === 'rolling') {
    return { first: 0, end: Math.floor(Math.min(nowS - subject.startS, LONGEST_DURATION_S) / segmentS) };
  }
  return { first: Math.max(0, Math.floor((nowS - LIVE_WINDOW_S) / segmentS)), end: Math.floor(nowS / segmentS) };
}

export function isSegmentServed(subject: StreamSubject, segmentS: number, nowMs: number, number: number): boolean {
  const { first } = listedSegments(subject, segmentS, nowMs - GRACE_S * 1000);
  return first <= number && number < listedSegments(subject, segmentS, nowMs).end;
}
