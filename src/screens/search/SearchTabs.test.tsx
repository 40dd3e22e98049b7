// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { RootReporter, RootReporterBuilder } from '../../backoffice/core/RootReporter';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { mw } from '../../core/mw';
import { loadAllTexts } from '../../i18n/translationLoader';
import type { SearchQuery } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, screen } from '../../testing/render';
import { Search } from './Search';
import { SearchTabs } from './SearchTabs';
import type { SearchSession } from './useSearchSession';

vi.mock('../browse/collection/Collection', () => ({
  Collection: ({ items }: { items: readonly MediaObject[] }) => items.map(({ id }) => <p key={id}>{id}</p>),
}));

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  const reporter = { notifyUIEvent() {} } as Partial<RootReporter> as RootReporter;
  boProxy.reportersBuilder = { reporter } as RootReporterBuilder;
});

function show(searchTabs: string[], search: (query: SearchQuery) => object): void {
  Object.assign(mw, { catalog: { search }, configuration: { searchTabs } });
  const session = { search: new Search(), phrase: 'lion' } as SearchSession;
  renderWithModals(<SearchTabs session={{ ...session, state: session.search.getState() }} />);
}

const press = async (testID: string) => act(async () => void fireEvent.click(screen.getByTestId(testID)));

it('tells in each tab of its own list alone, and asks again only for one that has failed', async () => {
  const films = createDelegatedPromise<MediaObject[]>();
  const asked: string[] = [];
  const search = ({ sources }: SearchQuery) => {
    asked.push(...sources);
    if (sources[0] === 'channel') return { channel: Promise.resolve([]) };
    return { vod: asked.length > 2 ? Promise.resolve([new TitleObject('found', 'found')]) : films.promise };
  };
  show(['all', 'channels', 'movies'], search);

  await press('tab_films_and_series');
  expect(screen.getByTestId('activity_indicator')).toBeDefined();
  await press('tab_channels');
  expect(screen.getByTestId('search_notice').textContent).toContain('Nothing found for “lion”');
  await act(async () => films.delegate.reject(new Error('outage')));
  expect(screen.getByTestId('search_notice').textContent).toContain('Nothing found for “lion”');

  await press('tab_films_and_series');
  expect(screen.getByText('found')).toBeDefined();
  await press('tab_channels');
  expect(asked).toEqual(['vod', 'channel', 'vod']);
});

it('begins among the programmes with what is on now', async () => {
  show(['all', 'tv'], () => ({
    epgPast: Promise.resolve([new TitleObject('ended', 'ended')]),
    epgNow: Promise.resolve([new TitleObject('on', 'on')]),
    epgFuture: Promise.resolve([]),
  }));
  await press('tab_on_tv');
  expect(screen.getByText('on')).toBeDefined();
  expect(screen.queryByText('ended')).toBeNull();
});
