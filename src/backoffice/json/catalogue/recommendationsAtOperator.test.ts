/*
 * Checks recommendations against the demo operator, from the adapter's call to the mapped media.
 * The first test covers paging, the kinds of media that can be asked about and an outage; the
 * second covers a query that is passed on as given. Steps within the first test build on each
 * other, so their order matters.
 */
import { beforeEach, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { MWErrorType } from '../../../core/errorTypes';
import { RecommendationsSource } from '../../../model/catalog/search';
import type { MediaObject } from '../../../model/media/MediaObject';
import { MediaType } from '../../../model/media/mediaTypes';
import { genresIntersect } from '../../../model/media/metadataFacts';
import { stopCalendar } from '../../../testing/stopCalendar';

beforeEach(stopCalendar);

/**
 * Names no media, so each call below adds its own and overrides only the paging it needs.
 */
const query = { sources: [RecommendationsSource.Vod], offset: 0, pageSize: 4 };
const idsOf = (media: readonly MediaObject[]) => media.map(({ id }) => id);

it('asks the back office for more like a film, an episode or a programme, page by page', async () => {
  const { adapter, control } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  expect(await adapter.getRecommendations(query)).toEqual([]);
  // Must come before any other search in this test, as it shows that without media no request goes
  // out at all.
  expect(await control.fetchRequests({ service: 'catalogue-search' })).toEqual([]);

  const film = await adapter.getTitleById('film-1');
  const eight = await adapter.getRecommendations({ ...query, media: film, pageSize: 8 });
  // All eight must share a genre with the film, and none may be the film itself.
  expect(eight.filter(genresIntersect(film)).filter(({ id }) => id !== film.id)).toHaveLength(8);
  // Offset 4 with 4 to a page is the second page, which must equal the second half of the eight
  // read at once.
  expect(idsOf(await adapter.getRecommendations({ ...query, media: film, offset: 4 }))).toEqual(idsOf(eight.slice(4)));

  const channels = await adapter.getChannelsByIds(['channel-3']);
  // A window of two minutes from now is enough, as only the first programme of the channel is
  // used.
  const guide = await adapter.getEPG({ channels, startTime: new Date(), endTime: new Date(Date.now() + 120_000) });
  // Gives the type of the first recommendation, or undefined if there is none.
  const kindLike = async (media?: MediaObject) => (await adapter.getRecommendations({ ...query, media }))[0]?.getType();
  expect(await kindLike(guide.get('channel-3')?.[0])).toBe(MediaType.Event);
  // An episode leads to whole series, not to other episodes.
  expect(await kindLike(await adapter.getEpisodeById('series-1-s1-e1'))).toBe(MediaType.Series);

  // Comes last, because the calls above need the service to answer.
  await control.cause({ kind: 'status', status: 500, service: 'catalogue-search' });
  await expect(kindLike(film)).rejects.toMatchObject({ type: MWErrorType.BOBadResponse });
});

it('passes a query for recommendations on', async () => {
  const { adapter } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  const titles = await adapter.sendRecommendationsQuery({ genre: 'comedy', size: 3 });
  expect(titles.map(({ metadata }) => metadata.genres[0]?.code)).toEqual(['comedy', 'comedy', 'comedy']);
});
