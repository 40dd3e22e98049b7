/*
 * Runs `PageProfiler` on a fake clock against a made-up row of two pages and compares the summary
 * lines it logs. `profile` turns profiling on, collects those lines and hands out `request`, which
 * reads a watched row to its end. A test calls `begin` before its requests, because `watch` gives
 * the content back unmeasured for a tag that has no page yet.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Log, LogLevel } from '../../core/log';
import type { Pages } from '../../core/pages';
import { fetchWholeGeneratorContent } from '../../core/pages';
import { SECOND_MS } from '../../core/time';
import { delay } from '../../core/timers';
import type { DeveloperMode } from './developerMode';
import { PageProfiler } from './PageProfiler';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Two pages of a list, each of which takes that long. */
async function* takeTime(ms: number): Pages<string> {
  await delay(ms);
  yield ['first'];
  await delay(ms);
  return ['second'];
}

function profile() {
  vi.spyOn(Log, 'level').mockReturnValue(LogLevel.PROFILER);
  const profiler = new PageProfiler({ isOn: () => true } as Partial<DeveloperMode> as DeveloperMode);
  const summaries: unknown[] = [];
  vi.spyOn(Log, 'profiler').mockImplementation((_tag, _screen, title, ...facts) => {
    if (String(title).startsWith('summary')) summaries.push([title, ...facts].join(' '));
  });
  const request = (ms: number) =>
    fetchWholeGeneratorContent(profiler.watch('Home', { dataFetcherFactory: () => takeTime(ms) }).dataFetcherFactory());
  return { profiler, summaries, request };
}

it('tells how long the rows of a page take, and their averages over the last pages once it is at rest', async () => {
  const { profiler, summaries, request } = profile();
  const load = async (...rowsMs: number[]) => {
    profiler.begin('Home');
    for (const ms of rowsMs) {
      const items = request(ms);
      // The row waits twice, once for each of its pages, though only the first wait is measured.
      await vi.advanceTimersByTimeAsync(2 * ms);
      expect(await items).toEqual(['first', 'second']);
    }
  };
  await load(100, 300);
  await load(400);
  expect(summaries).toEqual([]);
  await vi.advanceTimersByTimeAsync(10 * SECOND_MS);
  // Averages are taken for each sample first: (100 + 300) / 2 = 200 and 400, whose mean is 300,
  // whereas the three rows taken together would give about 267.
  expect(summaries.filter((line) => String(line).includes('RowLoad'))).toEqual([
    'summary of the latest sample RowLoad on average took 400ms (with 1 entries)',
    'summary from all 2 samples RowLoad on average took 300ms (with 3 entries)',
  ]);
  // The first batch of a page goes by another name, so only the 300ms one counts here: 300 over 2
  // samples is 150.
  expect(summaries).toContain('summary from all 2 samples BatchLoad on average took 150ms (with 1 entries)');
});

it('counts no row of the page before, however late that comes', async () => {
  const { profiler, summaries, request } = profile();
  profiler.begin('Home');
  void request(100);
  profiler.begin('Home');
  await vi.advanceTimersByTimeAsync(200);
  void request(300);
  // The row ends after 300ms and the summary follows 10 seconds later, within these 11.
  await vi.advanceTimersByTimeAsync(11 * SECOND_MS);
  expect(summaries).toContain('summary of the latest sample RowLoad on average took 300ms (with 1 entries)');
});
