import { timeOfDay } from '../clock';
import type { LanguageCode, LanguageTrack } from './tracks';
import { SEGMENT_S } from './tracks';

const CAPTIONS: Record<LanguageCode, string> = { en: 'Stream time', he: 'זמן השידור' };

/** One cue that says when it starts (live: the time of day in UTC), so that anybody can see whether it is in step. */
export function subtitleSegment({ language, trait }: LanguageTrack, number: number): string {
  const startS = number * SEGMENT_S;
  return [
    'WEBVTT',
    // Cue times are media times. HLS players want to be told so.
    'X-TIMESTAMP-MAP=LOCAL:00:00:00.000,MPEGTS:0',
    '',
    // Ends a millisecond early: of two cues that touch, Chromium at times leaves the first on the screen.
    `${cueTime(startS)}.000 --> ${cueTime(startS + SEGMENT_S - 1)}.999`,
    `${trait === 'forced' ? 'Translated' : CAPTIONS[language]} ${timeOfDay(startS * 1000)}`,
    '',
  ].join('\n');
}

/** Unlike a time of day, its hours count on for ever. */
function cueTime(timeS: number): string {
  return `${String(Math.floor(timeS / 3600)).padStart(2, '0')}${timeOfDay(timeS * 1000).slice(2)}`;
}
