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

vi.mock('../browse/collection/Collection', () => ({
  Collection: ({ items }: { items: readonly MediaObject[] }) => <p>{items.map(({ name }) => name).join()}</p>,
}));

it('lists channels by name, as the row does that leads there', async () => {
  bindFakePlatform();
  const reporter = { notifyUIEvent() {} } as Partial<RootReporter> as RootReporter;
  boProxy.reportersBuilder = { reporter } as RootReporterBuilder;
  const channel = Promise.resolve(['Harbour Two', 'Harbour One'].map((name) => channelOf(name)));
  bindServices({
    configuration: {},
    inactivityMonitor: { setFocusedRouteName() {} },
    catalog: serviceWith({ search: () => ({ channel }) }),
  });
  renderWithModals(<SearchFullResultsScreen />, { searchPhrase: 'harbour', searchSource: SearchSource.Channel });
  expect(await screen.findByText('Harbour One,Harbour Two')).toBeDefined();
});
