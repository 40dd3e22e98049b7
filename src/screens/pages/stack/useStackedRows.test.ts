// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import { isMenu, Menu } from '../../../cms/Menu';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { createAsyncIteratorFromArray } from '../../../core/pages';
import { delay } from '../../../core/timers';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { captureLog } from '../../../testing/captureLog';
import { channelOf } from '../../../testing/catalogStage';
import { NavigationStage } from '../../../testing/NavigationStage';
import { componentOf, pageOf } from '../../../testing/pageRecords';
import { act, advance, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { StackKeeper } from '../refresh/StackKeeper';
import { PageStack } from './PageStack';
import type { StackRules } from './stackData';
import { useStackedRows } from './useStackedRows';
// Loaded by now, however busy the machine is.
import '../rows/laterRows';

const outage = new MWError(MWErrorType.NetworkNoConnection);
const hero = componentOf('hero', ComponentType.HeroBanner);
const grid = componentOf('all', ComponentType.Grid);
const mixed = [
  componentOf('RecommendationsForWatchedGenre'),
  { ...hero, type: ComponentType.TextBox },
  componentOf('channels', ComponentType.SwimlaneChannels),
  {
    title: 'genres',
    type: ComponentType.SwimlaneMenu,
    dataSource: { type: ComponentDataSourceType.Menu, menuSlug: 'genres' },
  } as const,
];

const DELAYS_MS: Readonly<Record<string, number>> = { slow: 500, stuck: 40_000 };

async function getPage(slug: string) {
  await delay(DELAYS_MS[slug] ?? 100);
  if (slug === 'down') throw outage;
  if (slug === 'mixed') return pageOf(mixed);
  return pageOf(slug === 'grid' ? [hero, grid] : [componentOf(slug)]);
}

function showPage(initialProps: string, rules?: StackRules) {
  const { result, rerender } = renderHook(
    (slug) => {
      const stack = useLazyMemo(
        () => new PageStack({ ...rules, tag: 'Test', slug, fetchPage: () => getPage(slug) }),
        [slug],
      );
      return useStackedRows(stack, { onMediaPress: () => {} });
    },
    { initialProps, wrapper: NavigationStage },
  );
  const describe = () => {
    const { status, rows } = result.current;
    return status.kind === 'rows' ? rows.map(({ swimlane }) => swimlane.title).join(' ') : status.kind;
  };
  return { result, describe, follow: rerender };
}

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
  const getContent = () => createAsyncIteratorFromArray([new TitleObject('a')]);
  bindServices({
    catalog: serviceWith({ getContent }),
    customer: serviceWith({}),
    configuration: {},
  });
  Object.assign(mw, { cms: {}, language: { uiLanguage: 'en' } });
});

it('shows the newest page, whichever answer comes last', async () => {
  const { describe, follow } = showPage('slow');
  await advance(100);
  follow('newest');
  await advance(100);
  expect(describe()).toBe('newest');
  await advance(1000);
  expect(describe()).toBe('newest');
});

it('shows no rows of another page in place of one that fails', async () => {
  const { describe, follow } = showPage('first');
  await advance(100);
  follow('down');
  expect(describe()).toBe('fetching');
  await advance(100);
  expect(describe()).toBe('failed');
});

it('tells of a page that keeps the viewer waiting, and shows it once it comes', async () => {
  const { describe } = showPage('stuck');
  await advance(14_000);
  expect(describe()).toBe('fetching');
  await advance(2000);
  expect(describe()).toBe('failed');
  await advance(25_000);
  expect(describe()).toBe('stuck');
});

it.each([
  { drawsGrids: true, status: { kind: 'grid', component: grid } },
  { drawsGrids: false, status: { kind: 'rows', swimlanes: [{ title: 'all' }] } },
])('hands the banners over, and a page of one grid where drawsGrids is $drawsGrids', async ({ drawsGrids, status }) => {
  const { result } = showPage('grid', { drawsGrids });
  await advance(100);
  expect(result.current).toMatchObject({ banners: [hero], status });
  const findGrid = () => result.current.status.kind === 'grid' && result.current.status.component;
  const shown = findGrid();

  act(() => mw.catalog.notify(CatalogEvent.ContentOutdated));
  await advance(100);
  // A grid that comes again must not begin anew.
  expect(findGrid()).toBe(shown);
});

it('shows where the viewer has left a film, though the row’s content doesn’t say so', async () => {
  const begun = Object.assign(new TitleObject('a'), { bookmark: 600 });
  const profile = serviceWith({ continueWatchingList: [] as TitleObject[] });
  Object.assign(mw.customer, { currentProfile: profile });
  const stack = new PageStack({ tag: 'Test', slug: 'films', fetchPage: () => getPage('films') });
  const stop = new StackKeeper(stack).start();
  stack.fetch();
  stack.start();
  await advance(1000);
  const readPlaces = () =>
    stack.rows.flatMap(({ loader }) => loader.swimlane.items.map((item) => !isMenu(item) && item.bookmark));
  expect(readPlaces()).toEqual([0]);
  profile.continueWatchingList.push(begun);
  profile.notify(ProfileEvent.ContinueWatchingChange);
  expect(readPlaces()).toEqual([600]);

  stack.rows[0]?.reload();
  await advance(1000);
  expect(readPlaces()).toEqual([600]);
  stop();
  stack.stop();
});

it('fills each kind of row from its own source, and tells once of what can be none', async () => {
  const readLog = captureLog();
  const getEPG = vi.fn(async () => new Map());
  const getContent = () => createAsyncIteratorFromArray([channelOf('one'), channelOf('two')]);
  const getSwimlaneDynamicTitle = () => 'Because you like drama';
  bindServices({
    catalog: serviceWith({ getContent, getEPG, getSwimlaneDynamicTitle }),
    customer: serviceWith({}),
    configuration: { homeScreenComponentsCacheTimeInMinutes: 0 },
  });
  const items = [new Menu({ ...Menu.empty, slug: 'drama' })];
  const getMenu = async () => new Menu({ ...Menu.empty, items });
  Object.assign(mw, { cms: { getMenu }, language: { uiLanguage: 'en' } });

  const { result, describe } = showPage('mixed');
  await advance(200);
  for (const { id } of result.current.rows) result.current.rowListeners.onItemsNeeded(id, 2);
  await vi.waitFor(() => advance(100).then(() => expect(result.current.rows.at(-1)?.items).toEqual(items)));
  expect(describe()).toBe('Because you like drama channels genres');
  expect(getEPG).toHaveBeenCalledOnce();

  const keeper = new StackKeeper(result.current.stack);
  for (let visit = 0; visit < 2; visit++) keeper.logRefusals(result.current.stack.rows);
  expect(readLog().match(/type text-box is not supported yet/g)).toHaveLength(1);
});
