import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import type { MWModulesEmitterEvents } from '../../../core/mwEvents';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { createAsyncIteratorFromArray, createAsyncIteratorFromPromise } from '../../../core/pages';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { RecommendationsSource } from '../../../model/catalog/search';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import type { CatalogEvents } from '../../../services/catalog/catalogEvents';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import type { CustomerEvents } from '../../../services/customer/customerEvents';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import { airingOf } from '../../../testing/mediaRecords';
import { createScriptedJsonAdapter } from '../../../testing/scriptedJsonAdapter';
import type { GuideRequest } from '../../core/adapter/GuideOperations';

const { Epg, Vod } = RecommendationsSource;
const SLOT_MS = 10 * MINUTE_MS;

function film(id: string, genre: string): TitleObject {
  const title = new TitleObject(id);
  title.metadata.genres = [{ code: genre, name: genre }];
  return title;
}

const FILMS = Array.from({ length: 30 }, (_, index) => film(`f${index}`, index % 10 === 0 ? 'crime' : 'drama'));
const CHANNELS = Array.from({ length: 15 }, (_, index) => new ChannelObject(`c${index}`, '', '', index));

/** Its id is the channel's and the number of its slot. */
function eventOf(channelId: string, slot: number): EventObject {
  const [start, end] = [new Date(slot * SLOT_MS), new Date((slot + 1) * SLOT_MS)];
  return new EventObject(`${channelId}@${slot}`, '', undefined, start, end, channelId);
}

async function guideOf({ channels, startTime, endTime }: GuideRequest) {
  const first = Math.floor(startTime.getTime() / SLOT_MS);
  const length = Math.ceil(endTime.getTime() / SLOT_MS) - first;
  return new Map(channels.map(({ id }) => [id, Array.from({ length }, (_, index) => eventOf(id, first + index))]));
}

async function setUp({ vodRecommendationsFilter = 'picks', epgRecommendationsShuffled = false } = {}) {
  const { adapter } = await createScriptedJsonAdapter();
  vi.setSystemTime(1);
  onTestFinished(() => void vi.useRealTimers());
  const catalog = Object.assign(new EventEmitter<CatalogEvents>(), {
    getChannels: async () => CHANNELS,
    getEPG: vi.fn(guideOf),
    getContent: vi.fn((..._: unknown[]) => createAsyncIteratorFromArray(FILMS)),
  });
  const services = {
    catalog,
    customer: new EventEmitter<CustomerEvents>(),
    modulesEmitter: new EventEmitter<MWModulesEmitterEvents>(),
  };
  const configuration = { moreLikeThisFromBO: false, vodRecommendationsFilter, epgRecommendationsShuffled };
  Object.assign(mw, services, { configuration });
  const recommend = async (sources: RecommendationsSource[], media?: MediaObject) =>
    (await adapter.getRecommendations({ sources, media, offset: 0, pageSize: 50 })).map(({ id }) => id);
  return { ...services, adapter, recommend };
}

describe('from the guide', () => {
  const slots = (from: number) => Array.from({ length: 10 }, (_, index) => `c14@${from + index}`);

  it('picks twenty programmes of the first twelve channels, others each time', async () => {
    const { catalog, recommend } = await setUp();
    const picked = await recommend([Epg]);
    expect(new Set(picked).size).toBe(20);
    expect(await recommend([Epg], FILMS[0])).not.toEqual(picked);
    expect(catalog.getEPG.mock.calls).toEqual([
      [{ channels: CHANNELS.slice(0, 12), startTime: new Date(1), endTime: new Date(1 + 2 * HOUR_MS) }],
    ]);
  });

  it("offers what follows on a programme's channel, never what is over, and asks again after an hour", async () => {
    const { catalog, recommend } = await setUp();
    const event = eventOf('c14', 0);
    expect(await recommend([Epg], event)).toEqual(slots(0));
    vi.setSystemTime(2 * SLOT_MS + 1);
    expect(await recommend([Epg], event)).toEqual(slots(2));
    expect(catalog.getEPG).toHaveBeenCalledTimes(1);
    vi.setSystemTime(HOUR_MS + 1);
    expect(await recommend([Epg], event)).toEqual(slots(6));
    expect(await recommend([Epg], eventOf('unknown', 0))).toEqual([]);
  });

  it('shuffles those where the settings say so', async () => {
    const { recommend } = await setUp({ epgRecommendationsShuffled: true });
    expect(await recommend([Epg], eventOf('c14', 0))).not.toEqual(slots(0));
  });

  it('forgets them with the line-up, the language and the profile, also after a warm start', async () => {
    const { adapter, catalog, customer, modulesEmitter, recommend } = await setUp();
    await recommend([Epg]);
    catalog.clear();
    customer.clear();
    modulesEmitter.notify(MWModulesEmitterEvent.ReconnectListeners);
    for (const change of [
      () => catalog.notify(CatalogEvent.ChannelsListRefreshed),
      () => customer.notify(CustomerEvent.UILanguageChanged, { from: 'en', to: 'he' }),
      () => customer.notify(CustomerEvent.ProfileChangeFinished, { from: null, to: null }),
    ]) {
      change();
      await recommend([Epg]);
    }
    expect(catalog.getEPG).toHaveBeenCalledTimes(4);

    adapter.clear();
    modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized);
    expect(catalog.hasListeners(CatalogEvent.ChannelsListRefreshed)).toBe(false);
  });

  it('does not keep an answer that a change of language overtook', async () => {
    const { catalog, customer, recommend } = await setUp();
    catalog.getEPG.mockImplementationOnce((request) => {
      customer.notify(CustomerEvent.UILanguageChanged, { from: 'en', to: 'he' });
      return guideOf(request);
    });
    await recommend([Epg]);
    await recommend([Epg]);
    expect(catalog.getEPG).toHaveBeenCalledTimes(2);
  });
});

describe('from the catalogue', () => {
  it.each([
    { like: 'a film', media: film('f10', 'crime'), ids: 'f0 f20' },
    { like: 'its airing', media: airingOf(film('other', 'crime')), ids: 'f0 f10 f20' },
    { like: 'a film of no known genre', media: film('f1', 'opera'), ids: 'f0 f2 f3 f4 f5 f6 f7 f8 f9 f10' },
  ])('offers $ids for $like, and no programmes beside them', async ({ media, ids }) => {
    const { recommend } = await setUp();
    expect((await recommend([Epg, Vod], media)).join(' ')).toBe(ids);
  });

  it('tries again at once after a failure, and after an hour otherwise', async () => {
    const { catalog, recommend } = await setUp();
    catalog.getContent.mockImplementationOnce(() =>
      createAsyncIteratorFromPromise(Promise.reject(new Error('offline'))),
    );
    expect(await recommend([Vod])).toEqual([]);
    expect(new Set(await recommend([Vod])).size).toBe(20);
    await recommend([Vod]);
    expect(catalog.getContent).toHaveBeenCalledTimes(2);
    vi.setSystemTime(HOUR_MS + 2);
    await recommend([Vod]);
    expect(catalog.getContent).toHaveBeenNthCalledWith(3, [expect.objectContaining({ value: 'picks' })], {
      pageSize: 50,
    });
  });

  it("does not offer a child's profile what was fetched for an adult's", async () => {
    const { catalog, customer, recommend } = await setUp();
    Object.assign(customer, { currentProfile: { id: 'adult' } });
    await recommend([Vod]);
    Object.assign(customer, { currentProfile: { id: 'child' } });
    catalog.getContent.mockImplementationOnce(() => createAsyncIteratorFromArray([film('cartoon', 'animation')]));
    expect(await recommend([Vod])).toEqual(['cartoon']);
  });

  it('offers nothing without a filter to pick from', async () => {
    const { catalog, recommend } = await setUp({ vodRecommendationsFilter: '' });
    expect(await recommend([Vod])).toEqual([]);
    expect(catalog.getContent).not.toHaveBeenCalled();
  });
});
