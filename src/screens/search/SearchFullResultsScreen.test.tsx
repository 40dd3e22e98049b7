// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { RootReporter, RootReporterBuilder } from '../../backoffice/core/RootReporter';
import { SearchSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { channelOf } from '../../testing/catalogStage';
import { renderWithModals } from '../../testing/modalStage';
import { screen } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { SearchFullResultsScreen } from './SearchFullResultsScreen';

vi.mock('../../ui/frame/navigation/useNavigation', () => ({
  useNavigation: () => ({}),
  useRouteParams: () => ({ searchPhrase: 'harbour', searchSource: SearchSource.Channel }),
}));
vi.mock('../catalogue/CatalogueScreen', () => ({ CatalogueScreen: ({ children }: { children: object }) => children }));
vi.mock('../browse/collection/Collection', () => ({
  Collection: ({ items }: { items: readonly MediaObject[] }) => <p>{items.map(({ name }) => name).join()}</p>,
}));

it('lists channels by name, as the row does that leads there', async () => {
  bindFakePlatform();
  const reporter = { notifyUIEvent() {} } as Partial<RootReporter> as RootReporter;
  boProxy.reportersBuilder = { reporter } as RootReporterBuilder;
  const channel = Promise.resolve(['Harbour Two', 'Harbour One'].map((name) => channelOf(name)));
  bindServices({ configuration: {}, catalog: serviceWith({ search: () => ({ channel }) }) });
  renderWithModals(<SearchFullResultsScreen />);
  expect(await screen.findByText('Harbour One,Harbour Two')).toBeDefined();
});
