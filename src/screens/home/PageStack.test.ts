import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ComponentDataSourceType, ComponentType } from '../../cms/componentTypes';
import type { Page } from '../../cms/Page';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import { MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import type { ContentFilter } from '../../model/catalog/ContentFilter';
import { SpecialFilter } from '../../model/catalog/ContentFilter';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { CustomerEvent } from '../../services/customer/customerEvents';
import { ProfileEvent } from '../../services/profile/profileEvents';
import { profileOf } from '../../testing/catalogStage';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { PageStack } from './PageStack';

const ANSWER_MS = 50;
const outage = new MWError(MWErrorType.NetworkNoConnection);

/** By row, its pages: each letter is an item. */
let content: Record<string, (string | MWError)[]>;
let pageError: MWError | undefined;
let requested: string[];

async function* getContent([filter]: readonly ContentFilter[]): Pages<MediaObject> {
  const row = filter?.value ?? '';
  for (let index = 0; ; index++) {
    requested.push(row);
    await delay(ANSWER_MS);
    const page = content[row]?.[index];
    if (page instanceof MWError) throw page;
    const items = [...(page ?? '')].map((id) => new TitleObject(id));
    if (index + 1 >= (content[row]?.length ?? 0)) return items;
    yield items;
  }
}

function startStack(rows: typeof content, itemsLimit?: number): PageStack {
  content = rows;
  const stack = new PageStack(async (): Promise<Page> => {
    if (pageError) throw pageError;
    const components = Object.keys(content).map((value) => ({
      title: value,
      type: ComponentType.Swimlane,
      settings: { autoRefreshTimeInMinutes: 0, itemsLimit },
      dataSource: {
        type: ComponentDataSourceType.Filters as const,
        filters: [{ value, isSpecial: value === SpecialFilter.WatchList, isPersonal: false, cacheTimeInMinutes: 0 }],
      },
    }));
    return { title: '', slug: 'home', type: '', layout: '', componentGroup: [{ title: '', components }] };
  });
  // A screen with room for two rows.
  stack.onChange(() => {
    const status = stack.getStatus();
    if (status.kind === 'rows') for (const { id } of status.swimlanes.slice(0, 2)) stack.needItems(id, 5);
  });
  stack.start();
  return stack;
}

async function shownAfter(ms: number, stack: PageStack): Promise<string> {
  await vi.advanceTimersByTimeAsync(ms);
  const status = stack.getStatus();
  if (status.kind !== 'rows') return status.kind;
  return status.swimlanes.map(({ title, items }) => `${title}:${items.map(({ id }) => id).join('')}`).join(' ');
}

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
  bindFakeMiddleware({ catalog: { getContent }, configuration: { swimlaneContentLimit: 0 } });
  pageError = undefined;
  requested = [];
});

afterEach(() => {
  vi.useRealTimers();
});

it('loads the first row first, then those in sight, and of each no more than is needed', async () => {
  const stack = startStack({ one: ['abcde', 'f'], two: ['abc', 'def', 'g'], three: ['a'] });
  expect(await shownAfter(0, stack)).toBe('one: two: three:');
  expect(requested).toEqual(['one']);
  expect(await shownAfter(MINUTE_MS, stack)).toBe('one:abcde two:abcdef three:');
});

it('drops rows that are empty or not supported, for good, and cuts a row at its limit', async () => {
  const stack = startStack({ none: [''], odd: [notSupported('The list')], long: ['', 'ab', 'cd', 'ef'] }, 3);
  expect(await shownAfter(MINUTE_MS, stack)).toBe('long:abc');
  expect(requested).toEqual(['none', 'odd', 'long', 'long', 'long']);
});

it('shows the page without a row that fails, keeps what a row has, and mends both by itself', async () => {
  const stack = startStack({ down: [outage], half: ['ab', outage] });
  expect(await shownAfter(1000, stack)).toBe('half:ab');
  content = { down: ['x'], half: ['ab', 'cd'] };
  expect(await shownAfter(MINUTE_MS, stack)).toBe('down:x half:abcd');
});

it.each([
  { trouble: 'the page fails', error: outage, row: ['a'], kind: 'failed' },
  { trouble: 'all rows fail', error: undefined, row: [outage], kind: 'failed' },
  { trouble: 'all rows are empty', error: undefined, row: [''], kind: 'empty' },
])('says steadily that $trouble, and comes back by itself', async ({ error, row, kind }) => {
  pageError = error;
  const stack = startStack({ one: row, two: row, three: row });
  expect(await shownAfter(1000, stack)).toBe(kind);
  const kinds = new Set<string>();
  stack.onChange(() => kinds.add(stack.getStatus().kind));
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  expect([...kinds]).toEqual([kind]);

  pageError = undefined;
  content = { one: ['a'], two: ['b'], three: ['c'] };
  expect(await shownAfter(MINUTE_MS, stack)).toContain('one:a two:b');
});

it('shows a list of the profile only while it has items, and as far as before when it changes', async () => {
  const [ann, ben] = [profileOf('ann'), profileOf('ben')];
  Object.assign(mw, { customer: Object.assign(new EventEmitter(), { currentProfile: ann }) });
  const stack = startStack({ one: ['a'], Watchlist: [''] });
  expect(await shownAfter(0, stack)).toBe('one:');
  await vi.advanceTimersByTimeAsync(1000);

  content.Watchlist = ['abc', 'def'];
  ann.notify(ProfileEvent.WatchListChange);
  expect(await shownAfter(1000, stack)).toBe('one:a Watchlist:abcdef');

  content.Watchlist = ['bcd', 'ef'];
  ann.notify(ProfileEvent.WatchListChange);
  expect(await shownAfter(1.5 * ANSWER_MS, stack)).toBe('one:a Watchlist:abcdef');
  expect(await shownAfter(1000, stack)).toBe('one:a Watchlist:bcdef');

  mw.customer.currentProfile = ben;
  mw.customer.notify(CustomerEvent.ProfileChangeFinished, { from: ann, to: ben });
  await vi.advanceTimersByTimeAsync(1000);
  content.Watchlist = [''];
  ben.notify(ProfileEvent.WatchListChange);
  expect(await shownAfter(1000, stack)).toBe('one:a');
});

it('asks for nothing more once it is stopped', async () => {
  const stack = startStack({ one: [outage], two: ['a'] });
  await vi.advanceTimersByTimeAsync(ANSWER_MS / 2);
  stack.stop();
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect(requested).toEqual(['one']);
});
