import { SECONDS_IN_HOUR, SECONDS_IN_MINUTE } from '../../core/time';
import { t } from '../i18n';
import { DurationTranslationType } from './DurationTranslationType';

export interface DurationOptions {
  readonly durationTranslationType?: DurationTranslationType;
  /** Without it, the duration is rounded to minutes. */
  readonly formatSeconds?: boolean;
  /** "2 min 0 s", so that a countdown keeps its shape. */
  readonly displayZeroSeconds?: boolean;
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

export function toClock(totalSeconds: number) {
  const whole = Math.max(0, Math.floor(totalSeconds));
  return {
    hours: Math.floor(whole / SECONDS_IN_HOUR),
    minutes: Math.floor((whole % SECONDS_IN_HOUR) / SECONDS_IN_MINUTE),
    seconds: whole % SECONDS_IN_MINUTE,
  };
}
