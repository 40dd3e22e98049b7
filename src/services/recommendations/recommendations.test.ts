import { describe, expect, it, vi } from 'vitest';
import type { Configuration } from '../../app/config/Configuration';
import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { notSupported } from '../../core/errors';
import type { Pages } from '../../core/pages';
import { createAsyncIteratorFromArray, createAsyncIteratorFromPromise } from '../../core/pages';
import { MINUTE_MS } from '../../core/time';
import { RecommendationsSource } from '../../model/catalog/search';
import { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { channelOf, idsOf, NOON_MS, setCatalogStage } from '../../testing/catalogStage';
import { airingOf } from '../../testing/mediaRecords';

const { Epg, Vod, WatchedGenre } = RecommendationsSource;
const SLOT_MS = 10 * MINUTE_MS;

function film(id: string, genre: string): TitleObject {
  const title = new TitleObject(id);
  title.metadata.genres = [{ code: genre, name: genre }];
  return title;
}

const FILMS = Array.from({ length: 30 }, (_, index) => film(`f${index}`, index % 10 === 0 ? 'crime' : 'drama'));
const CHANNELS = Array.from({ length: 15 }, (_, index) => channelOf(`c${index}`));

/** Its id is the channel's and the number of its slot, counted from noon. */
function eventOf(channelId: string, slot: number): EventObject {
  const [start, end] = [slot, slot + 1].map((number) => new Date(NOON_MS + number * SLOT_MS));
  return new EventObject(`${channelId}@${slot}`, '', undefined, start, end, channelId);
}

async function guideOf({ channels, startTime, endTime }: GuideRequest) {
  const [first = 0, end = 0] = [startTime, endTime].map((time) => Math.floor((time.getTime() - NOON_MS) / SLOT_MS));
  return new Map(
    channels.map(({ id }) => [id, Array.from({ length: end - first }, (_, index) => eventOf(id, first + index))]),
  );
}

function setUp(settings: Partial<Configuration> = {}) {
  const getContent = vi.fn((): Pages<MediaObject> => createAsyncIteratorFromArray(FILMS));
  const getRecommendations = vi.fn(async () => FILMS.slice(0, 1));
  const { catalog } = setCatalogStage(
    { getChannels: async () => CHANNELS, getEPG: guideOf, getContent, getRecommendations },
    {
      recommendationsSupported: true,
      moreLikeThisFromBO: false,
      vodRecommendationsFilter: 'picks',
      epgRecommendationsShuffled: false,
      ...settings,
    },
  );
  const recommend = async (sources: RecommendationsSource[], media?: MediaObject) =>
    idsOf(await catalog.getRecommendations(50, sources, media));
  return { getContent, getRecommendations, recommend };
}

it.each([
  { moreLikeThisFromBO: true, source: Vod },
  { moreLikeThisFromBO: true, source: Epg },
  { moreLikeThisFromBO: false, source: WatchedGenre },
])('are those of the back office for $source (its own: $moreLikeThisFromBO)', async ({ source, ...settings }) => {
  expect(await setUp(settings).recommend([source])).toEqual(['f0']);
});

describe('from the guide', () => {
  const slots = (from: number) => Array.from({ length: 10 }, (_, index) => `c14@${from + index}`);

  it('are twenty programmes of the first twelve channels, others each time', async () => {
    const { recommend } = setUp();
    const picked = await recommend([Epg]);
    expect(new Set(picked).size).toBe(20);
    expect(picked.filter((id) => /^c1[2-4]/.test(id))).toEqual([]);
    expect(await recommend([Epg], FILMS[0])).not.toEqual(picked);
  });

  it("are what follows on a programme's channel, and never what is over", async () => {
    const { recommend } = setUp();
    const event = eventOf('c14', 0);
    expect(await recommend([Epg], event)).toEqual(slots(0));
    vi.setSystemTime(NOON_MS + 2 * SLOT_MS + 1);
    expect(await recommend([Epg], event)).toEqual(slots(2));
    expect(await recommend([Epg], eventOf('unknown', 0))).toEqual([]);
  });

  it('are those in no order where the settings say so', async () => {
    const { recommend } = setUp({ epgRecommendationsShuffled: true });
    expect(await recommend([Epg], eventOf('c14', 0))).not.toEqual(slots(0));
  });
});

describe('from the catalogue', () => {
  it.each([
    { like: 'a film', media: film('f10', 'crime'), ids: 'f0 f20' },
    { like: 'its airing', media: airingOf(film('other', 'crime')), ids: 'f0 f10 f20' },
    { like: 'a film of no known genre', media: film('f1', 'opera'), ids: 'f0 f2 f3 f4 f5 f6 f7 f8 f9 f10' },
  ])('are $ids for $like', async ({ media, ids }) => {
    expect((await setUp().recommend([Vod], media)).join(' ')).toBe(ids);
  });

  it('are like a film also where the back office doesn’t know which are', async () => {
    const { getRecommendations, recommend } = setUp({ moreLikeThisFromBO: true });
    getRecommendations.mockRejectedValue(notSupported('More like this'));
    expect(await recommend([Vod], film('f10', 'crime'))).toEqual(['f0', 'f20']);
  });

  it('come from one request, which a failure only puts off', async () => {
    const { getContent, recommend } = setUp();
    getContent.mockImplementationOnce(() => createAsyncIteratorFromPromise(Promise.reject(new Error('offline'))));
    expect(await recommend([Vod])).toEqual([]);
    expect(new Set(await recommend([Vod])).size).toBe(20);
    await recommend([Vod]);
    expect(getContent).toHaveBeenCalledTimes(2);
  });

  it('are what the back office has for everybody, where the operator names no filter to pick from', async () => {
    expect(await setUp({ vodRecommendationsFilter: '' }).recommend([Vod])).toEqual(['f0']);
  });
});
