import type { GuideEvent, Season, Series } from '../catalogue/assets';
import type { EpisodeAiring } from '../catalogue/episodes';
import { MINUTE_MS } from '../catalogue/time';

export interface RecordingOptions {
  /** Recorded as well, before the start and after the end. */
  readonly guardMs: { readonly before: number; readonly after: number };
  /** It can't be deleted. */
  readonly isProtected: boolean;
}

/** What isn't named stays as it is, or has its usual value. */
export interface RecordingWishes extends Partial<Pick<RecordingOptions, 'isProtected'>> {
  readonly guardMs?: Partial<RecordingOptions['guardMs']>;
}

/** Which episodes of a series are wanted: all, but for what this says. */
export interface SeriesScope {
  readonly fromSeason?: number;
  readonly channelUid?: string;
  /** Only those that follow this one. */
  readonly after?: EpisodeAiring;
  /** Only first showings. */
  readonly newSinceMs?: number;
}

/** It has the stream of its programme. */
export interface ProgrammeRecording extends RecordingOptions {
  readonly kind: 'programme';
  readonly id: string;
  /** The season that holds it, if its series is recorded. */
  readonly parentId?: string;
  readonly event: GuideEvent;
  readonly createdMs: number;
  /** With what is recorded before and after. */
  readonly startMs: number;
  readonly endMs: number;
  /** What has failed began when there was no room for it. */
  readonly state: 'planned' | 'running' | 'done' | 'failed';
}

export interface SeasonRecording {
  readonly kind: 'season';
  readonly id: string;
  readonly parentId: string;
  readonly season: Season;
  /** In the order in which they air. */
  readonly recordings: readonly ProgrammeRecording[];
}

export interface SeriesRecording extends RecordingOptions {
  readonly kind: 'series';
  readonly id: string;
  readonly series: Series;
  readonly createdMs: number;
  readonly scope: SeriesScope;
  /** Otherwise it has been cancelled, and keeps what it has. */
  readonly isActive: boolean;
  readonly seasons: readonly SeasonRecording[];
}

export type Recording = ProgrammeRecording | SeasonRecording | SeriesRecording;

export class RecordingRefusal extends Error {
  constructor(readonly reason: 'noRoom' | 'tooLongPast' | 'notAllowed') {
    super(`It can't be recorded: ${reason}`);
  }
}

export function programmesOf(recording: Recording): readonly ProgrammeRecording[] {
  switch (recording.kind) {
    case 'programme':
      return [recording];
    case 'season':
      return recording.recordings;
    case 'series':
      return recording.seasons.flatMap(programmesOf);
  }
}

export function countMinutes(recordings: readonly Pick<ProgrammeRecording, 'startMs' | 'endMs'>[]): number {
  return Math.round(recordings.reduce((sumMs, { startMs, endMs }) => sumMs + endMs - startMs, 0) / MINUTE_MS);
}
