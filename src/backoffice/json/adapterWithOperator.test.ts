import { beforeEach, expect, it } from 'vitest';
import { middlewareAtOperator } from '../../../operator/testing/middlewareAtOperator';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { fetchWholeGeneratorContent } from '../../core/pages';
import { DAY_MS } from '../../core/time';
import { PCPolicy } from '../../model/parental/PCPolicy';
import { PictureMode } from '../../model/pictures/Picture';
import { pictureFilters } from '../../model/pictures/pictureFilters';
import type { EPGAnswer } from '../../services/epg/epgRequest';
import { stopCalendar } from '../../testing/stopCalendar';
import { boProxy } from '../core/boProxy';
import { SessionTerminationReason } from '../core/playback/playbackSessionEvents';
import { Vrx8CatalogAdapter } from './Vrx8CatalogAdapter';

beforeEach(stopCalendar);

function readAll(value: string) {
  const filter = { value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0 };
  return fetchWholeGeneratorContent(boProxy.bo.getContent([filter], { pageSize: 25 }));
}

it('reads the account and the catalogue of the local operator, and plays a channel', async () => {
  const { control } = await middlewareAtOperator();
  const { bo, playbackSessionManager } = boProxy;
  expect(await bo.getDevices()).toMatchObject([{ id: 'test-device', name: 'Test device' }]);

  const films = await readAll('new-films');
  expect(new Set(films.map((film) => film.id)).size).toBe(60);
  expect(films.filter((film) => film.isBlocked()).map((film) => film.id)).toContain('film-above-rating-limit');
  expect(films.find((film) => film.id === 'film-long-title')?.isBlocked()).toBe(false);
  // The rating of one is none of those that the settings list, and that of the other is foreign.
  const unusual = await Promise.all(['film-396', 'film-395'].map((id) => mw.catalog.getTitleById(id)));
  expect(unusual.map((film) => film.isBlocked())).toEqual([true, true]);
  expect(PCPolicy.getInstance().supportedRatingConfigurations).toHaveLength(1);
  expect(await readAll('series')).toHaveLength(21);

  const size = { width: 60, height: 40 };
  const picture = films[0]?.pictures[0];
  const image = await fetch(
    bo.getPictureUrl({ picture, size, mode: PictureMode.FIT, filters: [pictureFilters.fillBlur] }),
  );
  expect([image.status, image.headers.get('Content-Type')]).toEqual([200, expect.stringMatching(/^image/)]);

  const channels = await mw.catalog.getAllChannels();
  expect(channels).toHaveLength(60);
  // One, a radio station, tells no programmes.
  expect(await fetchWholeGeneratorContent(bo.getOnNow(25))).toMatchObject(
    channels.filter(({ lcn }) => lcn !== 803).map(({ id }) => ({ channelId: id })),
  );

  const channel = channels[0] ?? expect.unreachable();
  const request = { media: channel, playable: channel };
  const session = await playbackSessionManager.createSession(request);
  expect((await fetch(session.getCurrentAsset().url)).status).toBe(200);
  if (!(bo instanceof Vrx8CatalogAdapter)) return expect.unreachable();
  await bo.keepAlivePlaybackSession(session, { assetId: channel.id });
  await playbackSessionManager.destroySession(session, SessionTerminationReason.UserAction);
  expect(await control.fetchRequests({ service: 'concurrency-control' })).toMatchObject(
    ['POST', 'PUT', 'DELETE'].map((method) => ({ method, status: 204 })),
  );

  await control.cause({ service: 'playback', kind: 'status', status: 403, errorCode: 'LocationNotAllowed' });
  await expect(playbackSessionManager.createSession(request)).rejects.toMatchObject({
    type: MWErrorType.PlaybackLocationForbidden,
  });
}, 30_000);

it("tells a programme's cast and its whole synopsis, with the guide loaded and without", async () => {
  await middlewareAtOperator();
  const channels = (await mw.catalog.getAllChannels()).slice(0, 1);
  // Further ahead than the guide is read by itself.
  const request = {
    channels,
    startTime: new Date(Date.now() + 3 * DAY_MS),
    endTime: new Date(Date.now() + 4 * DAY_MS),
  };
  const findEpisode = (guide: EPGAnswer) => [...guide.values()].flat().find(({ title }) => title.episode);
  const { id = '', channelId = '' } = findEpisode(await boProxy.bo.getEPG(request)) ?? {};
  expect(mw.catalog.getEpgCacheEventById(id, channelId)).toBeNull();
  const { metadata } = (await mw.catalog.getEventById(id)).title;
  expect(metadata.actors).not.toEqual([]);
  expect(metadata.longSynopsis).not.toBe('');

  const inGuide = findEpisode(await mw.catalog.getEPG(request));
  expect(inGuide).toMatchObject({ id, title: { metadata: { actors: [], longSynopsis: '' } } });
  expect((await mw.catalog.getEventById(id)).title.metadata).toEqual(metadata);
}, 30_000);
