/*
 * Checks how JSON becomes a page, through `pageFromJson` alone, so that both component parsers,
 * the filter rules and the numbering of recommendation rows run together. `row` builds a row that
 * is kept, and each case changes only what it is about; `componentsOf` then reads the components
 * of the first group. The adapter context is bound anew before each test, because the filter rules
 * ask it for the viewer, and a test may bind another over it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { bindFakeAdapterContext } from '../testing/fakeAdapterContext';
import { pageFromJson } from './pageFromJson';

/**
 * `source` changes single members of the data source, while `fields` is spread last and can
 * replace anything, the whole `dataSource` included. Both spreads are shallow: new `settings` drop
 * the default 30 minutes.
 */
function row(fields: object = {}, source: object = {}) {
  const dataSource = { type: 'filters', references: ['films'], settings: { cacheTimeInMinutes: 30 }, ...source };
  return { placeholder: 'main', type: 'swimlane', title: 'Row', data: {}, dataSource, ...fields };
}

/**
 * The slug is needed, since without one there is no page and the result is undefined.
 */
const componentsOf = (...components: unknown[]) =>
  pageFromJson({ slug: 'home', components })?.componentGroup[0]?.components;

beforeEach(() => bindFakeAdapterContext());
// The test on date ranges stops the clock, which would otherwise stay stopped for the tests after
// it.
afterEach(() => vi.useRealTimers());

// The last two are records like a real page, and fail only for want of a slug.
test.each([null, 'page', [], {}, { slug: '' }])('%j is no page', (json) => {
  expect(pageFromJson(json)).toBeNull();
});

// The two cases of type `custom` have a text as `data`, so the older parser reads and refuses
// them, and the current one then declines them because of that text.
test.each([
  { what: 'another placeholder than the first', component: row({ placeholder: 'side' }) },
  { what: 'a type that is not shown', component: row({ type: 'banner' }) },
  { what: 'a record as its text', component: row({ type: 'text-box' }, { type: 'content', references: [{}] }) },
  { what: 'a welcome without a header', component: row({ type: 'welcome-page', data: { richTextDescription: 'Hi' } }) },
  { what: 'broken device parameters', component: row({}, { type: 'osSdk', settings: { parameters: '{' } }) },
  { what: 'a broken special filter', component: row({ type: 'custom', data: '{' }) },
  { what: 'an unknown special filter', component: row({ type: 'custom', data: '{"specialFilter":"Mine"}' }) },
  { what: 'an unknown type', component: row({ type: 'carousel-3d' }) },
  { what: 'the type of a row of folders', component: row({ type: 'folder-swimlane' }) },
  { what: 'a source that is no filter', component: row({}, { type: 'menu' }) },
  { what: 'no source', component: row({ dataSource: undefined }) },
  { what: 'no references', component: row({}, { references: [] }) },
  { what: 'only unreadable references', component: row({}, { references: [{}, ''] }) },
  { what: 'a text as its settings', component: row({ data: 'films' }) },
  { what: 'nothing at all', component: null },
])('leaves out a component with $what, and keeps its neighbours', ({ component }) => {
  // Standing between two good rows, the component shows that it neither ends the page nor disturbs
  // the order. The first row also settles the placeholder, `main`, which the others must share to
  // be read at all.
  const components = componentsOf(row({ title: 'First' }), component, row({ title: 'Last' }));
  expect(components?.map(({ title }) => title)).toEqual(['First', 'Last']);
});

// Numeric references come out as texts, 42 as "42". The node's cache time is 0 because its own
// `settings` replace the default ones and name no time.
test.each([
  {
    what: 'a leading special filter stands alone',
    component: row({}, { references: ['ContinueWatching', 1234] }),
    filters: [{ value: 'ContinueWatching', isSpecial: true }],
  },
  {
    what: 'a later special filter stays among the others',
    component: row({}, { references: [1234, 'OnNow'] }),
    filters: [
      { value: '1234', isSpecial: false },
      { value: 'OnNow', isSpecial: true },
    ],
  },
  {
    what: 'a node carries its alias type',
    component: row({}, { type: 'node', references: [42], settings: { isPersonalized: true } }),
    filters: [{ value: '42', aliasType: 'VodBackOfficeId', isPersonal: true, cacheTimeInMinutes: 0 }],
  },
  {
    what: 'a row that refreshes itself is not cached',
    component: row({ data: { autoRefreshTimeInMinutes: 5, itemsLimit: 12, orientation: 'portrait' } }),
    filters: [{ cacheTimeInMinutes: 0 }],
    settings: { autoRefreshTimeInMinutes: 5, itemsLimit: 12, orientation: 'portrait' },
  },
  {
    what: 'a hotspot never refreshes itself, and may be limited to nothing',
    component: row({ type: 'hotspot', data: { autoRefreshTimeInMinutes: 5, itemsLimit: 0 } }),
    filters: [{ cacheTimeInMinutes: 30 }],
    settings: { autoRefreshTimeInMinutes: 0, itemsLimit: 0 },
  },
  {
    what: 'a media folder keeps its cache time, and an empty limit is none',
    component: row(
      { data: { autoRefreshTimeInMinutes: 5, itemsLimit: '' } },
      { type: 'mediaFolders', references: [{ mv: 'v', mf: 'f' }] },
    ),
    filters: [{ value: 'v:f', vendor: 'v', folder: 'f', cacheTimeInMinutes: 30 }],
    settings: { itemsLimit: undefined },
  },
  {
    what: "the device's own content needs no reference",
    component: row({}, { type: 'osSdk', references: [], settings: { parameters: '{"a":1}' } }),
    filters: [{ value: 'OsSdk', isSpecial: true }],
    settings: { directPlayback: true, osSdkParameters: { a: 1 } },
  },
])('$what', ({ component, filters, settings = {} }) => {
  // `toMatchObject` ignores members that a case doesn't name, but arrays must have the same
  // length, so a filter too many fails the test.
  expect(componentsOf(component)).toMatchObject([{ dataSource: { filters }, settings }]);
});

test('a row of a menu has no limit where the editor has named none', () => {
  // The settings of a menu row are put together in `componentParser` and not in `swimlaneParser`,
  // so the empty limit needs a check of its own here.
  const menu = row({ type: 'swimlane-menu', data: { itemsLimit: '' } }, { type: 'menu', references: ['genres'] });
  expect(componentsOf(menu)).toMatchObject([{ settings: { itemsLimit: undefined } }]);
});

test.each([
  { type: 'menu', data: '/menu/kids/x', dataSource: { type: 'menu', menuSlug: 'kids' } },
  { type: 'content', data: 'Hello', dataSource: { type: 'content', data: 'Hello' } },
  {
    type: 'filterng',
    data: 'a',
    dataSource: { filters: [{ value: 'a', cacheTimeInMinutes: 1.5, isPersonal: false }] },
  },
  { type: 'varnel_node', data: '{"id":"42"}', dataSource: { filters: [{ value: '42', isPersonal: true }] } },
  { type: 'custom', data: '{"specialFilter":"OnNow"}', dataSource: { filters: [{ value: 'OnNow', isSpecial: true }] } },
])('reads the older form of $type', ({ type, data, dataSource }) => {
  // All types get the same two tags. The time is what follows the last colon, "1.5min", read as
  // 1.5, and `TRUE` counts in any case of letters. `filterng` takes the time but stays impersonal,
  // while `varnel_node` becomes personal.
  const tags = ['cache-time-in-minutes:x:1.5min', 'is-personalized:TRUE'];
  expect(componentsOf({ type, data, tags })).toMatchObject([{ type, dataSource }]);
});

test("a guest gets none of a customer's lists", () => {
  bindFakeAdapterContext({ viewer: { isGuest: true } });
  // `Watchlist` alone leaves no filter, so its row goes. `OnNow` is dropped from beside 5678,
  // whose row stays. `ContinueWatching` is open to guests, so two of the three rows remain.
  const rows = [['Watchlist'], ['OnNow', 5678], ['ContinueWatching']].map((references) => row({}, { references }));
  expect(componentsOf(...rows)).toMatchObject([
    { dataSource: { filters: [{ value: '5678' }] } },
    { dataSource: { filters: [{ value: 'ContinueWatching' }] } },
  ]);
});

test.each([
  { type: 'swimlane-live-events', range: '2025-03-01,2025-03-08' },
  { type: 'swimlane-sports', range: '2025-03-01,2026-03-01' },
])('a $type row asks for $range', ({ type, range }) => {
  // Months count from 0, so this is noon on 1 March 2025, local time. The clock must be set before
  // the page is read, as the ranges are worked out during parsing: a week ahead for live events, a
  // year for sports.
  vi.useFakeTimers({ now: new Date(2025, 2, 1, 12) });
  expect(componentsOf(row({ type }))?.[0]?.settings?.filterParameters).toEqual({
    'parameters[startTime:range]': range,
    'parameters[endTime:range]': range,
  });
});

test('recommendation rows are numbered within their kind', () => {
  // The two `Movie` rows get the numbers 0 and 1 and a limit of 2. The `Genre` row between them is
  // counted apart, as number 0 of 1.
  const rows = ['Movie', 'Genre', 'Movie'].map((kind) => row({}, { references: [`RecommendationsForWatched${kind}`] }));
  expect(componentsOf(...rows)).toMatchObject([
    { dataSource: { filters: [{ index: 0, requestedSwimlaneLimit: 2 }] } },
    { dataSource: { filters: [{ index: 0, requestedSwimlaneLimit: 1 }] } },
    { dataSource: { filters: [{ index: 1, requestedSwimlaneLimit: 2 }] } },
  ]);
});
