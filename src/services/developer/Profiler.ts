import { Log, LogLevel } from '../../core/log';
import { developerMode } from './developerMode';

const TAG = 'Profiler';

/** The profile of a start-up. */
export const initializeProfilerTag = 'MW/Initialize';

/** This module is part of the entry, so this is close to the moment at which the scripts began. */
const referenceMs = Date.now();

const profiles = new Map<string, { readonly start: number; modify?: number }>();

/** Logs milestones with their times. While it is not enabled, each costs one check. */
export class Profiler {
  static get enabled(): boolean {
    return Log.level() <= LogLevel.PROFILER && developerMode.isOn('profilersEnabled');
  }

  /** Also starts anew a profile that is running. */
  static start(tag: string, ...values: unknown[]): void {
    if (!Profiler.enabled) return;
    const nowMs = Date.now();
    profiles.set(tag, { start: nowMs });
    Log.profiler(TAG, 'start', tag, ...values, nowMs - referenceMs);
  }

  /** The line ends in the milliseconds since the scripts began, since `start` and since the entry before. */
  static entry(tag: string, ...values: unknown[]): void {
    if (!Profiler.enabled) return;
    const nowMs = Date.now();
    const profile = profiles.get(tag);
    if (!profile) {
      Log.profiler(TAG, 'end: no such profile', tag, ...values, nowMs - referenceMs);
      return;
    }
    const sincePrevious = profile.modify === undefined ? [] : [nowMs - profile.modify];
    Log.profiler(TAG, tag, ...values, nowMs - referenceMs, nowMs - profile.start, ...sincePrevious);
    profile.modify = nowMs;
  }
}
