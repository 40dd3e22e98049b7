import { expect, test } from 'vitest';
import { pageFromJson } from './pageFromJson';

function row(fields: object = {}, source: object = {}) {
  const dataSource = { type: 'filters', references: ['films'], settings: { cacheTimeInMinutes: 30 }, ...source };
  return { placeholder: 'main', type: 'swimlane', title: 'Row', data: {}, dataSource, ...fields };
}

const componentsOf = (...components: unknown[]) =>
  pageFromJson({ slug: 'home', components })?.componentGroup[0]?.components;

test.each([null, 'page', [], {}, { slug: '' }])('%j is no page', (json) => {
  expect(pageFromJson(json)).toBeNull();
});

test.each([
  { what: 'another placeholder than the first', component: row({ placeholder: 'side' }) },
  { what: 'a type that is not shown', component: row({ type: 'text-box' }) },
  { what: 'an unknown type', component: row({ type: 'carousel-3d' }) },
  { what: 'a source that is no filter', component: row({}, { type: 'menu' }) },
  { what: 'no source', component: row({ dataSource: undefined }) },
  { what: 'no references', component: row({}, { references: [] }) },
  { what: 'only unreadable references', component: row({}, { references: [{}, ''] }) },
  { what: 'a text as its settings', component: row({ data: 'films' }) },
  { what: 'nothing at all', component: null },
])('leaves out a component with $what, and keeps its neighbours', ({ component }) => {
  const components = componentsOf(row({ title: 'First' }), component, row({ title: 'Last' }));
  expect(components?.map(({ title }) => title)).toEqual(['First', 'Last']);
});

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
    what: 'a banner never refreshes itself',
    component: row({ type: 'hero-banner', data: { autoRefreshTimeInMinutes: 5 } }),
    filters: [{ cacheTimeInMinutes: 30 }],
    settings: { autoRefreshTimeInMinutes: 0 },
  },
])('$what', ({ component, filters, settings = {} }) => {
  expect(componentsOf(component)).toMatchObject([{ dataSource: { filters }, settings }]);
});
