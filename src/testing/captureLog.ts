import { inspect } from 'node:util';
import { onTestFinished, vi } from 'vitest';
import { Log, LogLevel } from '../core/log';

/** Turns the whole log on for one test. Answers what has been logged so far, with every value rendered in depth. */
export function captureLog(): () => string {
  const level = Log.level();
  const values: unknown[] = [];
  for (const method of ['log', 'warn', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((...logged) => values.push(...logged));
  }
  Log.setLogLevel(LogLevel.DEBUG);
  onTestFinished(() => Log.setLogLevel(level));
  return () => values.map((value) => (typeof value === 'string' ? value : inspect(value, { depth: null }))).join(' ');
}
