/*
 * Runs search and purchase through a signed-in adapter against the demo operator, whose control
 * can make a chosen endpoint fail or hang. The search tests look at the merged lists and at what
 * remains of them during an outage. The purchase tests follow a film from locked to playable and
 * owned, and check which error a silent purchase ends in. signIn has to come first in each test,
 * because it also binds the contexts that the adapter and the models read.
 */
import { beforeEach, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtPellagonOperator } from '../../../../operator/testing/adapterAtOperator';
import { zvffConfig } from '../../../app/config/ZVFF';
import { OwnedSource } from '../../../backoffice/core/adapter/PurchaseOperations';
import { MWErrorType } from '../../../core/errorTypes';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { SearchSource } from '../../../model/catalog/search';
import { PurchaseMethod } from '../../../model/commerce/paymentTypes';
import { isEvent, isSeries, isSeriesRecording, isTitle } from '../../../model/media/guards';
import { TitleObject } from '../../../model/media/TitleObject';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { stopCalendar } from '../../../testing/stopCalendar';
import { purchaseMedia } from '../shop/purchaseMedia';

beforeEach(stopCalendar);

async function signIn() {
  const stage = await signedInAtPellagonOperator(DEMO_ACCOUNTS.demo, { paymentMethods: ['billing'] });
  // The channels come from the adapter itself, so the sign-in must be complete before the context
  // can be bound.
  bindFakeAdapterContext({ channels: await stage.adapter.getChannels() });
  bindFakeModelContext({ currentProfile: {} });
  return stage;
}

it('finds films, programmes and recordings, of which an episode stands for its folder', async () => {
  const { adapter, control } = await signIn();
  const programmes = await adapter.getRecordings({ type: RecordingType.Single });
  // Takes the phrase from what the operator has really recorded, so the search is sure to have
  // something to find. Without a fitting recording the test fails here and not at a later, less
  // clear expectation.
  const phraseOf = (isEpisode: boolean) =>
    programmes.find(({ parentRecordingId, customProperties }) =>
      isEpisode ? (parentRecordingId ?? customProperties.virtualParentRecordingId) : !parentRecordingId,
    )?.name ?? expect.unreachable();
  // Waits for the promised lists and keeps their names, so a test can pick them by key. One
  // rejected list fails the whole call.
  const search = async (phrase: string, source: SearchSource, limit = 10) => {
    const lists = adapter.search({ phrase, sources: [source], showRecordingsInTV: true, limit });
    return Object.fromEntries(await Promise.all(Object.entries(lists).map(async ([name, list]) => [name, await list])));
  };

  const episode = phraseOf(true);
  const { epgPvr, epgNow, epgFuture } = await search(episode, SearchSource.Epg);
  expect(epgPvr.filter(isSeriesRecording)).toHaveLength(epgPvr.length);
  expect([...epgNow, ...epgFuture].map(isEvent)).toContain(true);
  // What can't be watched any more takes nobody's place.
  expect((await search('the', SearchSource.Epg, 10)).epgPast).toHaveLength(10);
  const { epgSummary } = await search(episode, SearchSource.EpgSummary);
  expect(epgSummary).toContainEqual(expect.objectContaining({ id: epgPvr[0].id }));
  expect((await search('film', SearchSource.Vod, 5)).vod).toHaveLength(5);

  // The refusal is meant for one request, while the hang has no such limit and would spoil
  // whatever came after it. That is why the hang is last.
  const outages = [{ kind: 'status', status: 500, times: 1 } as const, { kind: 'hang' } as const];
  for (const outage of outages) {
    await control.cause({ ...outage, service: 'recordings', endpoint: 'search_ndvr' });
    // The phrase also matches programmes of the guide, so the summary has something to show
    // without the recordings. During the hang it can only come because summarize stops waiting for
    // them after a second.
    expect((await search(episode, SearchSource.EpgSummary)).epgSummary.length).toBeGreaterThan(0);
  }
});

it('has of each vendor what it finds and sells, also while another one fails', async () => {
  const { adapter, control } = await signIn();
  const search = async () => {
    const found = await adapter.search({
      phrase: 'the',
      sources: [SearchSource.Vod],
      showRecordingsInTV: false,
      limit: 4,
    }).vod;
    // Only titles and series carry a vendor here. Anything else would show up as an empty entry
    // and break the expected order below.
    return (found ?? []).map((media) => (isTitle(media) || isSeries(media) ? media.vendor : ''));
  };
  // The vendors take turns: first the best of both, then the second best of both.
  expect(await search()).toEqual(['studio', 'archive', 'studio', 'archive']);
  // The refusal arrives with HTTP status 200 and an error code in the answer, so it has to be
  // recognised by its content.
  const refuseOnce = (endpoint: 'vod_search_media' | 'vod_media_prices') =>
    control.cause({ kind: 'status', status: 200, errorCode: '9000', service: 'commands', endpoint, times: 1 });
  await refuseOnce('vod_search_media');
  // Which vendor is hit depends on whose request arrives first, so the test counts vendors and
  // names none. A size of 1 also rules out an empty result, which would give 0.
  expect(new Set(await search()).size).toBe(1);

  await purchaseMedia(adapter, 'film-to-rent', 'studio');
  await purchaseMedia(adapter, 'show-1', 'archive');
  // With purchases at both vendors, one request for prices is refused. The listing must still
  // resolve; what it then contains is left open.
  await refuseOnce('vod_media_prices');
  const owned = fetchWholeGeneratorContent(adapter.getOwned({ pageSize: 20, source: OwnedSource.All }));
  await expect(owned).resolves.toEqual(expect.any(Array));
});

it('buys a film on the bill, which then plays and is among what the viewer has bought', async () => {
  const { adapter } = await signIn();
  const vendor = 'studio';
  const film = await adapter.getTitleById('film-to-rent', { vendor });
  // Shows that the film is locked beforehand, so that the permission further down can only stem
  // from the purchase.
  expect(film.isPlayAllowed()).toBe(false);
  const [product = expect.unreachable()] = film.contents[0]?.products ?? [];
  const { result } = await adapter.purchase(PurchaseMethod.Billing, { productId: product.id, media: film });
  // The purchase itself hands back the playable title, so a caller need not load the film again.
  expect(result instanceof TitleObject && result.isPlayAllowed()).toBe(true);
  const owned = await fetchWholeGeneratorContent(adapter.getOwned({ pageSize: 20, source: OwnedSource.All }));
  expect(owned.map(({ id }) => id)).toContain(film.id);
});

it('says of a purchase that takes too long that nobody knows, since the film may still be charged', async () => {
  const { adapter, control } = await signIn();
  const film = await adapter.getTitleById('film-to-rent', { vendor: 'studio' });
  // The film is loaded before the hang and the short timeout are set up, so neither can disturb
  // that step.
  await control.cause({ kind: 'hang', service: 'commands', endpoint: 'vod_purchase_media' });
  zvffConfig.applyConfig({ BOIntegration: { HTTPRequestTimeout: 300 } });
  // The product id need not exist, since no answer ever comes. What counts is the error type: the
  // outcome is reported as open and not as a failed purchase, after which a viewer might simply
  // buy again.
  await expect(adapter.purchase(PurchaseMethod.Billing, { productId: 'any', media: film })).rejects.toMatchObject({
    type: MWErrorType.TransactionNotFinalized,
  });
});
