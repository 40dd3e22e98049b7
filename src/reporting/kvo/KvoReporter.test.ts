import { expect, it, onTestFinished, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../operator/accounts';
import { signedInAtPellagonOperator } from '../../../operator/testing/adapterAtOperator';
import { BODependantFeatures } from '../../backoffice/core/backOfficeEvents';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { AppRoutes } from '../../core/AppRoutes';
import { SearchFilterKey, SearchSource } from '../../model/catalog/search';
import { ContentType } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { NativeExitReason } from '../../platform/nativeSystem';
import { PlayerEvent } from '../../playback/playerEvents';
import { FakePages } from '../../testing/FakePages';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { tellReporter } from '../../testing/tellReporter';
import type { AbstractReporter } from '../AbstractReporter';
import { PackageSender } from '../packages/PackageSender';
import { RootReportersManager } from '../RootReportersManager';
import { KvoClient } from './KvoClient';
import { KvoReporter } from './KvoReporter';

const film = new TitleObject('film', 'A film');

function beginFilm(reporter: AbstractReporter): void {
  const state = { media: film, contentType: ContentType.VOD, contentPosition: 0, isPreview: false, isRewinding: false };
  const root = new RootReportersManager([reporter]);
  root.handlePlayerEvent({ name: PlayerEvent.Initialize, payload: {} }, state);
  root.handlePlayerEvent({ name: PlayerEvent.Ready, payload: { url: '' } }, state);
}

async function signIn(collectsReports = true) {
  const { control, adapter } = await signedInAtPellagonOperator(DEMO_ACCOUNTS.demo, { collectsReports });
  const client = new KvoClient();
  const sender = new PackageSender(client, [new KvoReporter(client)]);
  await sender.initialize();
  await sender.handleLoginEvent();
  const fetchEvents = async () => (await control.fetchReports()).kvo;
  return { control, adapter, sender, fetchEvents };
}

it('tells the service of the back office what plays, what is searched for, and how the application runs', async () => {
  const { control, sender, fetchEvents } = await signIn();
  const searchParameters = {
    phrase: 'שלום',
    sources: [SearchSource.Vod],
    fields: [SearchFilterKey.Title, SearchFilterKey.CastAndCrew],
  };
  tellReporter(sender, UIEvent.AppActive);
  tellReporter(sender, UIEvent.AppExit, { reason: NativeExitReason.Normal, timestamp: 1 });
  tellReporter(sender, UIEvent.AppExit, { reason: NativeExitReason.Crash, timestamp: 7 });
  tellReporter(sender, UIEvent.Navigate, AppRoutes.Search);
  tellReporter(sender, UIEvent.SearchStarted, searchParameters);
  tellReporter(sender, UIEvent.SearchFinished, { searchParameters, numberOfResults: 3 });
  tellReporter(sender, UIEvent.SearchResultPressed, film);
  tellReporter(sender, UIEvent.Navigate, AppRoutes.Home);
  beginFilm(sender);
  // A sign-out ends it.
  await sender.handleBeforeLogoutEvent();

  const events = await fetchEvents();
  expect(events).toMatchObject([
    { common: { kvoVersion: '1.2', opName: 'corandel', deviceID: 'tv', eventType: 'Ops' }, event: 'AppActive' },
    { event: 'Reboot', timeReboot: 7, rebootReason: 'Crash' },
    { common: { eventType: 'Search' }, searchText: 'שלום', keywordType: 'keyword', resultCount: 3, searchTime: 0 },
    { event: 'Select', tmsID: 'film', tmsTitle: 'A film' },
    { common: { eventType: 'Vod' }, event: 'PSA', tmsID: 'film' },
    { event: 'PS', playbackDur: 0 },
  ]);
  const [first = 0, ...others] = events.map(({ common }) => common.seqNum);
  expect(others).toEqual([1, 2, 3, 4, 5].map((step) => first + step));
  expect((await control.fetchReports()).refusals).toEqual([]);
});

it('tells nothing while the operator wants no events, which may change', async () => {
  const { adapter, sender, fetchEvents } = await signIn(false);
  tellReporter(sender, UIEvent.AppActive);
  await sender.handleBeforeLogoutEvent();
  expect([await fetchEvents(), (await adapter.getKvoConfiguration()).enabled]).toEqual([[], false]);
  expect(adapter.isFeatureSupported(BODependantFeatures.KvoConfiguration)).toBe(true);
});

it('tells how long was watched on a page that was closed, and of a killed one only that it was', async () => {
  const pages = new FakePages();
  bindFakePlatform({ loadRuns: pages.loadRuns });
  bindFakeMiddleware({ customer: { currentProfile: null } });
  async function openPage(name: string) {
    pages.open(name);
    const reporter = new KvoReporter({ isEnabled: true } as KvoClient);
    await reporter.initialize();
    return reporter;
  }
  async function watch(name: string) {
    const reporter = await openPage(name);
    beginFilm(reporter);
    await reporter.events.save();
    return reporter;
  }
  vi.useFakeTimers({ toFake: ['performance'] });
  onTestFinished(() => void vi.useRealTimers());
  const closed = await watch('closed');
  await watch('killed');
  vi.advanceTimersByTime(7000);
  expect(await closed.events.fetchReady()).toMatchObject([{ event: 'PSA' }]);
  pages.close('closed');
  pages.kill('killed');

  const { events } = await openPage('next');
  const ends = (await events.fetchReady()).filter(({ event }) => event === 'PS');
  expect(ends).toMatchObject([{ tmsID: 'film', playbackDur: 7 }, { tmsID: 'film' }]);
  expect(ends[1]).not.toHaveProperty('playbackDur');
});
