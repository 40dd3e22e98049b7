import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { ON_DEMAND_MENU } from '../../../../operator/cms/slugs';
import type { OperatorOptions } from '../../../../operator/startOperator';
import { signedInAtPellagonOperator } from '../../../../operator/testing/adapterAtOperator';
import { getMenuKey, LinkType } from '../../../cms/Menu';
import { MWErrorType } from '../../../core/errorTypes';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { HOUR_MS } from '../../../core/time';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { SortVodBy } from '../../../model/catalog/sorting';
import { isEvent, isSeries, isTitle } from '../../../model/media/guards';
import { UpdateMediaParams } from '../../../model/media/mediaTypes';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { purchaseMedia } from '../shop/purchaseMedia';

const VENDOR = 'studio';

const filterOf = (folder: string, vendor = VENDOR): ContentFilter => ({
  value: `${vendor}:${folder}`,
  folder,
  vendor,
  isSpecial: false,
  isPersonal: false,
  cacheTimeInMinutes: 0,
});

async function signIn(options?: OperatorOptions) {
  const stage = await signedInAtPellagonOperator(DEMO_ACCOUNTS.demo, options);
  const channels = await stage.adapter.getChannels();
  bindFakeAdapterContext({ channels });
  const countPurchases = async () =>
    (await stage.control.fetchRequests({ service: 'commands', endpoint: 'vod_purchase_media' })).length;
  return { ...stage, channels, countPurchases };
}

it('has the guide of all channels, with as many in a request as the operator allows', async () => {
  const { adapter, control, channels } = await signIn();
  await control.clearRequests();
  const nowMs = Date.now();
  const guide = await adapter.getEPG({
    channels,
    startTime: new Date(nowMs),
    endTime: new Date(nowMs + 2 * HOUR_MS),
  });
  const requests = await control.fetchRequests({ service: 'commands', endpoint: 'tv_get_events' });
  expect(requests).toHaveLength(Math.ceil(channels.length / adapter.userProperties.channelsPerGuideRequest));
  expect(guide.size).toBe(channels.length);

  const onNow = await fetchWholeGeneratorContent(adapter.getOnNow(20));
  expect(onNow.map((event) => isEvent(event) && event.isNow)).toEqual(
    adapter.userProperties.onNowChannelIds.map(() => true),
  );
});

it('pages through a folder, and ends a row at its limit and at a failure', async () => {
  const { adapter, control } = await signIn();
  const read = (filter: ContentFilter, options: object = {}) =>
    fetchWholeGeneratorContent(adapter.getContent([filter], { pageSize: 20, ...options }));
  const films = await read(filterOf('new-films'));
  expect(films.length).toBeGreaterThan(40);
  expect(await read(filterOf('new-films'), { pageNumber: 2 })).toHaveLength(films.length - 40);
  expect(await read(filterOf('new-films'), { swimlaneLimits: { mediaLimit: 50 } })).toHaveLength(50);
  const sorted = await read(filterOf('new-films'), { sorting: { type: SortVodBy.Title, ascending: true } });
  expect(sorted[0]?.name).not.toBe(films[0]?.name);
  expect(new Set((await read(filterOf('series'))).map(isSeries))).toEqual(new Set([true]));

  await control.clearRequests();
  expect(await read(filterOf('new-films', 'attic'))).toEqual([]);
  expect(await control.fetchRequests({ service: 'commands' })).toEqual([]);
  await control.cause({ kind: 'status', status: 200, errorCode: '9000', service: 'commands' });
  await expect(read(filterOf('new-films'))).rejects.toBeDefined();
});

it('orders a free film when it is opened, once, and never by a preview or by a glance at one with a price', async () => {
  const { adapter, control, countPurchases } = await signIn({ paymentMethods: ['billing'] });
  const [film] = (await adapter.getContent([filterOf('new-films')], { pageSize: 20 }).next()).value;
  if (!isTitle(film)) return expect.unreachable();
  const open = (id: string, isPreview = false) => adapter.getTitleById(id, { vendor: VENDOR, isPreview });

  expect((await open(film.id, true)).isPlayAllowed()).toBe(false);
  expect((await open('film-many-offers')).isPlayAllowed()).toBe(false);
  expect(await countPurchases()).toBe(0);
  // Also if nobody hears that it is done.
  await control.cause({ kind: 'drop', service: 'commands', endpoint: 'vod_purchase_media' });
  const opened = await Promise.all([open(film.id), open(film.id)]);
  expect(opened.map((title) => title.isPlayAllowed())).toEqual([true, true]);
  const { trailers, pictures } = await open(film.id);
  expect(trailers[0]).toMatchObject({ pictures });
  expect(trailers[0]?.isPlayAllowed()).toBe(true);
  expect(await countPurchases()).toBe(1);
});

it('tells a film that does not exist from one that is out of reach', async () => {
  const { adapter, control } = await signIn();
  const open = (id: string) => adapter.getTitleById(id, { vendor: VENDOR });
  await expect(open('film-0')).rejects.toMatchObject({ type: MWErrorType.HttpNotFound });
  await control.cause({ kind: 'status', status: 503, service: 'commands', endpoint: 'vod_media_details' });
  await expect(open('film-1')).rejects.not.toMatchObject({ type: MWErrorType.HttpNotFound });
});

it('plays a rented film, and names no end of which the service says nothing', async () => {
  const { adapter, control } = await signIn({ paymentMethods: ['billing'] });
  await purchaseMedia(adapter, 'film-many-offers', VENDOR);
  // As a browser does whose first answer was lost.
  await purchaseMedia(adapter, 'film-many-offers', VENDOR);
  const film = await adapter.getTitleById('film-many-offers', { vendor: VENDOR });
  expect([film.isPlayAllowed(), film.rentalEnd()]).toEqual([true, undefined]);

  await control.clearRequests();
  const played = await adapter.getTitleById(film.id, { vendor: VENDOR, isToPlay: true });
  expect([played.isPlayAllowed(), played.bookmark]).toEqual([true, 0]);
  const asked = (await control.fetchRequests({ service: 'commands' })).map(({ endpoint }) => endpoint);
  expect(asked.sort()).toEqual(['vod_get_bookmarks', 'vod_media_details']);
});

it('tells whether a film may play, also while its trailer and its bookmark are out of reach', async () => {
  const { adapter, control } = await signIn();
  const [film] = (await adapter.getContent([filterOf('new-films')], { pageSize: 20 }).next()).value;
  if (!isTitle(film)) return expect.unreachable();
  for (const endpoint of ['vod_get_bookmarks', 'vod_trailer_url'] as const) {
    await control.cause({ kind: 'status', status: 500, service: 'commands', endpoint });
  }
  await adapter.updateMedia(film, UpdateMediaParams.EntitlementState);
  expect(film.isPlayAllowed()).toBe(true);
  expect((await adapter.getTitleById(film.id, { vendor: VENDOR })).isPlayAllowed()).toBe(true);
});

it('finds the episodes of a series and of a season, also after another one was opened', async () => {
  const { adapter } = await signIn();
  const all = await fetchWholeGeneratorContent(adapter.getContent([filterOf('series')], { pageSize: 20 }));
  const query = { vendor: VENDOR };
  const readSeasons = (id: string) => adapter.getSeriesSeasonsById(id, query);
  const numbers = await Promise.all(all.map(async ({ id }) => (await readSeasons(id)).length));
  const series = all[numbers.findIndex((count) => count > 1)];
  if (!isSeries(series)) return expect.unreachable();

  expect(await adapter.getSeriesById(series.id, query)).toMatchObject({ id: series.id, name: series.name });
  const [, second] = await readSeasons(series.id);
  if (!second) return expect.unreachable();
  const readSecond = async () =>
    fetchWholeGeneratorContent(adapter.getSeasonEpisodesById(second.id, { ...query, pageSize: 2 }));
  const episodes = await readSecond();
  expect(episodes.map(({ episode }) => [episode?.seasonNumber, episode?.number])).toEqual(
    episodes.map((_, index) => [2, index + 1]),
  );
  await readSeasons(all.find(({ id }) => id !== series.id)?.id ?? '');
  expect(await readSecond()).toHaveLength(episodes.length);

  const due = await adapter.getRecommendedEpisode(series);
  expect(due?.episode).toMatchObject({ seasonNumber: 1, number: 1 });
  expect(due?.isPlayAllowed()).toBe(true);
  expect((await adapter.getRecommendedEpisode(series, second.id))?.id).toBe(episodes[0]?.id);

  const left = await adapter.getTitleById(episodes[1]?.id ?? '', query);
  await adapter.setBookmark(left, 60);
  const viewed = await adapter.getLastViewedEpisodes(series.id, query);
  expect(viewed.filter(({ progress }) => progress)).toMatchObject([{ mediaId: left.id, progress: 60 }]);
  expect((await adapter.getRecommendedEpisode(series))?.id).toBe(left.id);
});

it('makes menus and pages of folders, without what leads to a foreign vendor', async () => {
  const { adapter } = await signIn();
  const folder = await adapter.getFolder('genres', VENDOR);
  expect(new Set(folder.items.map(getMenuKey)).size).toBe(folder.items.length);
  expect(folder.items.map(({ filter }) => filter?.value)).toEqual(folder.items.map(({ filter }) => filter?.folder));
  const page = await adapter.getPage({ type: LinkType.DYNAMIC, slug: '', folder: 'genres', vendor: VENDOR });
  expect(page.componentGroup[0]?.components).toHaveLength(1 + 2 * folder.items.length);
  const menu = await adapter.getMenu(ON_DEMAND_MENU, 1);
  expect(menu.items.length).toBeGreaterThan(0);
  expect(menu.items.some(({ filter }) => filter?.vendor === 'attic')).toBe(false);
});
