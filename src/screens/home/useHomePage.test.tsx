// @vitest-environment jsdom

import type { PropsWithChildren } from 'react';
import { useEffect } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { ComponentType } from '../../cms/componentTypes';
import { Menu } from '../../cms/Menu';
import type { ComponentSettings } from '../../cms/Page';
import { AppRoutes } from '../../core/AppRoutes';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import { DAY_MS, MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import type { ContentFilter } from '../../model/catalog/ContentFilter';
import { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import { deviceInfo } from '../../platform/deviceInfo';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { CustomerEvent } from '../../services/customer/customerEvents';
import { ProfileEvent } from '../../services/profile/profileEvents';
import { profileOf } from '../../testing/catalogStage';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { NavigationStage } from '../../testing/NavigationStage';
import { componentOf, pageOf } from '../../testing/pageRecords';
import { act, advance, renderHook } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { ScreenFocusContext } from '../../ui/foundation/navigation/useIsScreenFocused';
import { registerScreens } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { getMediaFromItemData } from '../pages/banners/bannerItem';
import { PageUpdates } from '../pages/refresh/PageUpdates';
import { loadLaterRows } from '../pages/rows/loadLaterRows';
import { awaitFirstRow, prepareHomePage } from './preparedHomePage';
import { useHomePage } from './useHomePage';

vi.hoisted(() => vi.stubEnv('VITE_BUILD_PLATFORM', 'tizen'));

const ANSWER_MS = 50;
const Screen = zorvanLazy(async () => () => null);
const outage = new MWError(MWErrorType.NetworkNoConnection);

/** By row, its pages: each letter is an item. */
let content: Record<string, (string | MWError)[]>;
let pageError: MWError | undefined;
let requested: string[];
let answerMs: number;
const removeCachedContent = vi.fn((_filters: readonly ContentFilter[]) => {});

/** A title and the events that air it hold each other. */
function titleOf(id: string): TitleObject {
  const title = new TitleObject(id);
  title.events = [new EventObject(id, '', title)];
  return title;
}

async function* getContent([filter]: readonly ContentFilter[]): Pages<MediaObject> {
  const row = filter?.value ?? '';
  for (let index = 0; ; index++) {
    requested.push(row);
    await delay(answerMs);
    const page = content[row]?.[index];
    if (page instanceof MWError) throw page;
    const items = [...(page ?? '')].map(titleOf);
    if (index + 1 >= (content[row]?.length ?? 0)) return items;
    yield items;
  }
}

function bindPage(rows: typeof content, settings?: ComponentSettings): void {
  content = rows;
  const getPage = async () => {
    if (pageError) throw pageError;
    return pageOf(Object.keys(content).map((title) => componentOf(title, ComponentType.Swimlane, settings)));
  };
  Object.assign(mw, { cms: { getPage, getMainMenu: async () => Menu.empty }, language: { uiLanguage: 'en' } });
}

function startStack(rows: typeof content, settings?: ComponentSettings) {
  bindPage(rows, settings);
  return showStack();
}

function showStack() {
  let isInSight = true;
  const kinds = new Set<string>();
  const { result, rerender, unmount } = renderHook(
    () => {
      const page = useHomePage({ onMediaPress: () => {} });
      const { status, rowListeners } = page;
      const { onItemsNeeded } = rowListeners;
      PageUpdates(page);
      kinds.add(status.kind);
      // A screen with room for two rows.
      useEffect(() => {
        if (status.kind === 'rows') for (const { id } of status.swimlanes.slice(0, 2)) onItemsNeeded(id, 5);
      }, [status, onItemsNeeded]);
      return page;
    },
    {
      wrapper: ({ children }: PropsWithChildren) => (
        <NavigationStage>
          <ScreenFocusContext value={isInSight}>{children}</ScreenFocusContext>
        </NavigationStage>
      ),
    },
  );
  const setInSight = (value: boolean) => {
    isInSight = value;
    rerender();
  };
  const getSwimlanes = () => (result.current.status.kind === 'rows' ? result.current.status.swimlanes : []);
  return { result, kinds, setInSight, getSwimlanes, unmount };
}

/** In steps, because nothing is rendered within one. */
async function pass(ms: number): Promise<void> {
  await advance();
  for (let step = 0; step < 50; step++) await advance(ms / 50);
}

async function shownAfter(ms: number, stack: ReturnType<typeof showStack>): Promise<string> {
  await pass(ms);
  return describeShown(stack);
}

function describeShown({ result }: ReturnType<typeof showStack>): string {
  const { status } = result.current;
  if (status.kind !== 'rows') return status.kind;
  return status.swimlanes
    .map(({ title, items }) => `${title}:${items.map((item) => getMediaFromItemData(item)?.id).join('')}`)
    .join(' ');
}

beforeEach(() => {
  vi.useFakeTimers();
  removeCachedContent.mockClear();
  bindFakePlatform();
  bindFakeModelContext();
  bindServices({
    catalog: serviceWith({ getContent, removeCachedContent }),
    customer: serviceWith({}),
    configuration: {
      swimlaneContentLimit: 0,
      swimlaneAutorefreshIdleTime: 15,
      homeScreenComponentsCacheTimeInMinutes: 1440,
    },
  });
  pageError = undefined;
  requested = [];
  answerMs = ANSWER_MS;
});

it('loads the first row first, then those in sight, and of each no more than is needed', async () => {
  const stack = startStack({ one: ['abcde', 'f'], two: ['abc', 'def', 'g'], three: ['a'] });
  expect(await shownAfter(0, stack)).toBe('one: two: three:');
  expect(requested).toEqual(['one']);
  expect(await shownAfter(MINUTE_MS, stack)).toBe('one:abcde two:abcdef three:');
});

it('drops rows that are empty or not supported, for good, and cuts a row at its limit', async () => {
  const stack = startStack(
    { none: [''], odd: [notSupported('The list')], long: ['', 'ab', 'cd', 'ef'] },
    { itemsLimit: 3 },
  );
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
  stack.kinds.clear();
  await pass(5 * MINUTE_MS);
  expect([...stack.kinds]).toEqual([kind]);

  pageError = undefined;
  content = { one: ['a'], two: ['b'], three: ['c'] };
  expect(await shownAfter(MINUTE_MS, stack)).toContain('one:a two:b');
});

it('shows a list of the profile only while it has items, and as far as before when it changes', async () => {
  const [ann, ben] = [profileOf('ann'), profileOf('ben')];
  mw.customer.currentProfile = ann;
  const stack = startStack({ one: ['a'], Watchlist: [''] });
  expect(await shownAfter(0, stack)).toBe('one:');
  await pass(1000);

  content.Watchlist = ['abc', 'def'];
  act(() => ann.notify(ProfileEvent.WatchListChange));
  expect(await shownAfter(1000, stack)).toBe('one:a Watchlist:abcdef');

  content.Watchlist = ['bcd', 'ef'];
  act(() => ann.notify(ProfileEvent.WatchListChange));
  expect(await shownAfter(1.5 * ANSWER_MS, stack)).toBe('one:a Watchlist:abcdef');
  expect(await shownAfter(1000, stack)).toBe('one:a Watchlist:bcdef');

  mw.customer.currentProfile = ben;
  act(() => mw.customer.notify(CustomerEvent.ProfileChangeFinished, { from: ann, to: ben }));
  await pass(1000);
  content.Watchlist = [''];
  act(() => ben.notify(ProfileEvent.WatchListChange));
  expect(await shownAfter(1000, stack)).toBe('one:a');
});

it('refreshes the rows that were loaded when their time has come, the focused one once it is left alone', async () => {
  const stack = startStack({ none: [''], one: ['a'], two: ['b'], far: ['c'] }, { autoRefreshTimeInMinutes: 1 });
  await pass(MINUTE_MS - 5000);
  content = { none: [''], one: ['x'], two: ['y'], far: ['z'] };
  stack.result.current.rowListeners.onFocusMove(stack.getSwimlanes()[0]?.id, 0);
  await pass(6000);
  stack.result.current.rowListeners.onFocusMove(stack.getSwimlanes()[1]?.id, 0);
  expect(await shownAfter(1000, stack)).toBe('one:x two:b far:');
  expect(await shownAfter(15_000, stack)).toBe('one:x two:y far:');
});

it('renders nothing for a move of the focus, nor when the row then falls idle', async () => {
  const stack = startStack({ one: ['ab'], two: ['c'] }, { autoRefreshTimeInMinutes: 1 });
  await pass(1000);
  stack.kinds.clear();
  for (const { id } of stack.getSwimlanes()) act(() => stack.result.current.rowListeners.onFocusMove(id, 0));
  await pass(20_000);
  expect([...stack.kinds]).toEqual([]);
});

it('leaves the rows alone while the screen is covered, and catches up once', async () => {
  const stack = startStack({ one: ['a'] }, { autoRefreshTimeInMinutes: 1 });
  await pass(1000);
  stack.setInSight(false);
  content = { one: ['x'] };
  expect(await shownAfter(5 * MINUTE_MS, stack)).toBe('one:a');
  stack.setInSight(true);
  expect(await shownAfter(1000, stack)).toBe('one:x');
  expect(requested).toEqual(['one', 'one']);
});

it('offers the whole list of a row that is cut, and always that of continue watching', async () => {
  registerScreens({ [AppRoutes.MediaGrid]: Screen, [AppRoutes.ContinueWatching]: Screen });
  const stack = startStack(
    { more: ['ab', 'cd'], exact: ['abc'], ContinueWatching: ['a'], Watchlist: ['abcd'] },
    { itemsLimit: 3 },
  );
  await pass(MINUTE_MS);
  for (const { id } of stack.getSwimlanes()) stack.result.current.rowListeners.onItemsNeeded(id, 5);
  expect(await shownAfter(1000, stack)).toBe('more:abc exact:abc ContinueWatching:a Watchlist:abc');
  const offers = stack.result.current.rows.map(({ swimlane, actions = [] }) => [swimlane.title, actions.length]);
  // This build has no screen for the watch list.
  expect(offers).toEqual([
    ['more', 1],
    ['exact', 0],
    ['ContinueWatching', 1],
    ['Watchlist', 0],
  ]);
});

it('keeps the offer of the whole list while the row is loaded anew', async () => {
  registerScreens({ [AppRoutes.MediaGrid]: Screen });
  const stack = startStack({ one: ['abcd'] }, { itemsLimit: 3 });
  await pass(1000);
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  act(() => mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh));
  expect(stack.result.current.rows[0]?.actions).toHaveLength(1);
});

it('goes on with the next page when all items of a row have ended', async () => {
  const stack = startStack({ one: ['abcde', 'fg'] });
  await pass(1000);
  const [row] = stack.getSwimlanes();
  for (const item of row?.items ?? []) act(() => row?.hide?.(item));
  expect(describeShown(stack)).toBe('one:');
  expect(await shownAfter(1000, stack)).toBe('one:fg');
});

it('asks anew for a list of which all items have ended', async () => {
  const stack = startStack({ one: ['ab'], two: ['x'] });
  await pass(1000);
  content = { one: ['abc'] };
  const [row] = stack.getSwimlanes();
  for (const item of row?.items ?? []) act(() => row?.hide?.(item));
  expect(await shownAfter(1000, stack)).toBe('one:c two:x');
  // One that has been put off comes back with its list.
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  expect(await shownAfter(1000, stack)).toBe('one:abc');
});

it('tells of an empty page only once the lists of the profile turn out to be empty too', async () => {
  const stack = startStack({ Watchlist: ['a'], ContinueWatching: ['b'] });
  expect(await shownAfter(1000, stack)).toBe('Watchlist:a ContinueWatching:b');
  expect([...stack.kinds]).toEqual(['fetching', 'rows']);
});

it('shows a banner without rows', async () => {
  bindPage({ one: [''] });
  const getPage = async () => pageOf([componentOf('hero', ComponentType.HeroBanner), componentOf('one')]);
  Object.assign(mw.cms, { getPage });
  const stack = showStack();
  await pass(1000);
  expect(stack.result.current).toMatchObject({ status: { kind: 'rows', swimlanes: [] }, isSettled: true });
});

it('asks for the page again once it has been open for a day, or at the return after that', async () => {
  const stack = startStack({ one: ['a'] });
  await pass(DAY_MS - MINUTE_MS);
  content = { new: ['n'], one: ['a'] };
  expect(await shownAfter(0, stack)).toBe('one:a');
  expect(await shownAfter(2 * MINUTE_MS, stack)).toBe('new:n one:a');

  stack.setInSight(false);
  content = { newer: ['n'], one: ['a'] };
  expect(await shownAfter(2 * DAY_MS, stack)).toBe('new:n one:a');
  stack.setInSight(true);
  expect(await shownAfter(MINUTE_MS, stack)).toBe('newer:n one:a');
});

it('a list that changes behind another screen is loaded at the return, and what may no longer be seen is gone by then', async () => {
  const ann = profileOf('ann');
  mw.customer.currentProfile = ann;
  const stack = startStack({ one: ['a'], Watchlist: ['b'] });
  await pass(1000);
  stack.setInSight(false);
  content = { one: ['x'], Watchlist: ['bc'] };
  requested = [];
  act(() => ann.notify(ProfileEvent.WatchListChange));
  await pass(1000);
  expect(requested).toEqual([]);
  stack.setInSight(true);
  expect(await shownAfter(1000, stack)).toBe('one:a Watchlist:bc');

  stack.setInSight(false);
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  expect(await shownAfter(1000, stack)).toBe('one:x Watchlist:bc');
});

it('draws the rows again when locks change, and loads them again when other content may be shown', async () => {
  const stack = startStack({ one: ['a'] });
  await pass(1000);
  content = { one: ['x'] };
  act(() => mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh));
  expect([await shownAfter(1000, stack), stack.getSwimlanes()[0]?.revision]).toEqual(['one:a', 1]);
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  expect(await shownAfter(1000, stack)).toBe('one:x');

  // There the rows leave out what is locked.
  await loadLaterRows();
  Object.assign(mw.configuration, { lockedItemsHidden: true });
  vi.spyOn(TitleObject.prototype, 'isBlocked').mockImplementation(function (this: TitleObject) {
    return this.id === 'x';
  });
  content = { one: ['xy'] };
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh);
  expect(await shownAfter(1000, stack)).toBe('one:y');
});

it('puts a page right that has changed since the last start, and what it still has stays on screen meanwhile', async () => {
  const stack = startStack({ one: ['ab'], two: ['c'], old: ['d'] });
  await pass(1000);
  const [item] = stack.getSwimlanes()[0]?.items ?? [];
  content = { new: ['n'], one: ['ax'], two: ['c'] };
  act(() => mw.catalog.notify(CatalogEvent.ContentOutdated));
  expect(await shownAfter(0, stack)).toBe('one:ab two:c');
  expect(await shownAfter(1000, stack)).toBe('new:n one:ax two:c');
  expect(stack.getSwimlanes()[1]?.items[0]).toBe(item);
  expect(removeCachedContent.mock.calls).toEqual([[[expect.objectContaining({ value: 'old' })]]]);
});

it('tries again when the page fails that has changed since the last start', async () => {
  const stack = startStack({ one: ['a'] });
  await pass(1000);
  pageError = outage;
  content = { one: ['x'] };
  act(() => mw.catalog.notify(CatalogEvent.ContentOutdated));
  expect(await shownAfter(1000, stack)).toBe('one:a');
  pageError = undefined;
  expect(await shownAfter(MINUTE_MS, stack)).toBe('one:x');
});

it('asks once, at the return, for each row that the page still has', async () => {
  const stack = startStack({ one: ['a'], old: ['b'] });
  await pass(1000);
  stack.setInSight(false);
  act(() => mw.catalog.notify(CatalogEvent.ContentOutdated));
  await pass(1000);
  content = { one: ['a'] };
  act(() => mw.catalog.notify(CatalogEvent.ContentOutdated));
  await pass(1000);
  requested = [];
  stack.setInSight(true);
  await pass(MINUTE_MS);
  expect(requested).toEqual(['one']);
});

it('draws only the rows of an item again when its bookmark moves', async () => {
  const stack = startStack({ one: ['ab'], two: ['c'] });
  await pass(1000);
  act(() => mw.catalog.notify(CatalogEvent.BookmarkUpdated, { media: new TitleObject('b'), bookmark: 90 }));
  const [one, two] = stack.getSwimlanes();
  expect([one?.items.map((item) => getMediaFromItemData(item)?.bookmark), one?.revision, two?.revision]).toEqual([
    [0, 90],
    1,
    undefined,
  ]);
});

it('asks for no further page of a row that was starting over when it was stopped', async () => {
  const stack = startStack({ one: ['a', 'b', 'c'] });
  await pass(1000);
  requested = [];
  mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange);
  stack.unmount();
  await pass(1000);
  expect(requested).toEqual(['one']);
});

it('asks for nothing more once it is stopped', async () => {
  const stack = startStack({ one: [outage], two: ['a'] });
  await pass(ANSWER_MS / 2);
  stack.unmount();
  await pass(MINUTE_MS);
  expect(requested).toEqual(['one']);
});

interface Start {
  readonly first: string;
  readonly rows: typeof content;
  readonly answerMs?: number;
  readonly error?: MWError;
  readonly waitMs: number;
  readonly drawn: string;
}

it.each<Start>([
  { first: 'has items', rows: { one: ['ab'], two: ['c'] }, waitMs: ANSWER_MS, drawn: 'one:ab two:' },
  { first: 'has failed', rows: { one: [outage], two: ['c'] }, waitMs: ANSWER_MS, drawn: 'two:' },
  { first: 'is empty', rows: { one: [''], two: ['c'] }, waitMs: ANSWER_MS, drawn: 'two:' },
  { first: 'is the only one, and empty', rows: { one: [''] }, waitMs: ANSWER_MS, drawn: 'empty' },
  { first: 'is missing', rows: {}, waitMs: 0, drawn: 'empty' },
  { first: 'is slow', rows: { one: ['ab'] }, answerMs: 1000, waitMs: 300, drawn: 'one:' },
  { first: 'has no page', rows: {}, error: outage, waitMs: 0, drawn: 'failed' },
])('a start waits until the first row $first, and the screen is drawn with that', async (row) => {
  answerMs = row.answerMs ?? ANSWER_MS;
  pageError = row.error;
  bindPage(row.rows);
  prepareHomePage();
  await pass(1000);
  expect(requested).toEqual([]);

  const startMs = Date.now();
  const waitedMs = awaitFirstRow().then(() => Date.now() - startMs);
  await pass(row.waitMs);
  expect(await waitedMs).toBe(row.waitMs);
  expect(describeShown(showStack())).toBe(row.drawn);
});

it('draws nothing that was prepared for an earlier start, in another language or for another country', async () => {
  bindPage({ one: ['a'] });
  prepareHomePage();
  await pass(1000);
  bindPage({ other: ['b'] });
  expect(await shownAfter(1000, showStack())).toBe('other:b');

  prepareHomePage();
  await pass(1000);
  content = { אחר: ['c'] };
  mw.language.uiLanguage = 'he';
  expect(await shownAfter(1000, showStack())).toBe('אחר:c');

  prepareHomePage();
  await pass(1000);
  content = { local: ['d'] };
  vi.spyOn(deviceInfo, 'getUserDomain').mockReturnValue('IL');
  expect(await shownAfter(1000, showStack())).toBe('local:d');
});

it("a page that was loaded while another tab was open is not the next profile's", async () => {
  mw.customer.currentProfile = profileOf('ann');
  bindPage({ one: ['a'] });
  void awaitFirstRow();
  await pass(1000);

  mw.customer.currentProfile = profileOf('ben');
  content = { other: ['b'] };
  void awaitFirstRow();
  expect(await shownAfter(1000, showStack())).toBe('other:b');
});
