import { padTimeWithZeroes, SECONDS_IN_HOUR, SECONDS_IN_MINUTE } from '../../core/time';
import type { Translate } from '../i18n';
import { t } from '../i18n';
import { DurationTranslationType } from './DurationTranslationType';

export interface DurationOptions {
  readonly durationTranslationType?: DurationTranslationType;
  /** Without it, the duration is rounded to minutes. */
  readonly formatSeconds?: boolean;
  /** "2 min 0 s", so that a countdown keeps its shape. */
  readonly displayZeroSeconds?: boolean;
}

export interface RewindLabel {
  readonly visible: boolean;
  readonly text: string;
}

export interface RewindProps {
  readonly fastBackwards?: RewindLabel;
  readonly fastForward?: RewindLabel;
}

const UNITS = {
  [DurationTranslationType.Short]: {
    hour: 'time.short.hour',
    minute: 'time.short.minute',
    second: 'time.short.second',
  },
  [DurationTranslationType.Long]: { hour: 'time.hour', minute: 'time.minute', second: 'time.second' },
} as const;

export function formatDuration(seconds: number, options: DurationOptions = {}): string {
  const { durationTranslationType = DurationTranslationType.Short, formatSeconds, displayZeroSeconds } = options;
  const units = UNITS[durationTranslationType];
  const step = formatSeconds ? 1 : SECONDS_IN_MINUTE;
  // At least one step, or a short clip would seem to have no length.
  const clock = toClock(seconds > 0 ? Math.max(1, Math.round(seconds / step)) * step : 0);
  const parts: string[] = [];
  if (clock.hours > 0) parts.push(t(units.hour, { count: clock.hours }));
  if (clock.minutes > 0 || (!formatSeconds && parts.length === 0))
    parts.push(t(units.minute, { count: clock.minutes }));
  if (formatSeconds && (clock.seconds > 0 || displayZeroSeconds || parts.length === 0)) {
    parts.push(t(units.second, { count: clock.seconds }));
  }
  return parts.join(' ');
}

/** "12:05" or "1:12:05", as the player's bar shows that position. */
export function formatContinueWatching(bookmarkSeconds: number): string {
  const { hours, minutes, seconds } = toClock(bookmarkSeconds);
  return hours > 0
    ? `${hours}:${padTimeWithZeroes(minutes)}:${padTimeWithZeroes(seconds)}`
    : `${minutes}:${padTimeWithZeroes(seconds)}`;
}

/** "1:30"; the minutes go on past 60. */
export function formatTimeToMinutesAndSeconds(totalSeconds: number): string {
  const whole = Math.max(0, Math.floor(totalSeconds));
  return `${Math.floor(whole / SECONDS_IN_MINUTE)}:${padTimeWithZeroes(whole % SECONDS_IN_MINUTE)}`;
}

/** The speed is negative backwards, and 0 when the viewer has stopped winding. */
export function getRewindProps(translate: Translate, speed: number): RewindProps {
  if (speed === 0) return {};
  const label = { visible: true, text: translate('time.speed', { speed: Math.abs(speed) }) };
  return speed < 0 ? { fastBackwards: label } : { fastForward: label };
}

function toClock(totalSeconds: number) {
  const whole = Math.max(0, Math.floor(totalSeconds));
  return {
    hours: Math.floor(whole / SECONDS_IN_HOUR),
    minutes: Math.floor((whole % SECONDS_IN_HOUR) / SECONDS_IN_MINUTE),
    seconds: whole % SECONDS_IN_MINUTE,
  };
}
