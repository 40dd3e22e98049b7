/*
 * Follows one film from the advertisement headers through the ad session to the breaks, positions
 * and tracking addresses read for it. The order matters: the headers are made first because the
 * session is created with them, and info has to be initialized before its breaks are examined.
 */
import { expect, it } from 'vitest';
import { playbackAtOperator } from '../../../operator/testing/playbackAtOperator';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlaybackParametersProvider } from '../playbackRecords';
import { contentPosition, eventPosition } from '../positions';
import { AdSessionManagerFactory } from './AdSessionManagerFactory';
import { TrackingEventsType } from './adTypes';
import { getAdvertisementHeaders } from './advertisementHeaders';

it("opens an ad session for the operator's film, and finds its pre-roll and its mid-roll", async () => {
  const { request, log } = await playbackAtOperator('film-with-ads');
  const headers = await getAdvertisementHeaders(request, {});
  const { url } = request.session.getCurrentAsset();
  const provider = {} as PlaybackParametersProvider;
  const session = AdSessionManagerFactory.createAdSession(
    url,
    false,
    provider,
    ContentType.VOD,
    request.media,
    headers,
  );
  if (!session) throw new Error('The address did not get an ad session');
  expect((await fetch(session.url, { headers })).status).toBe(200);

  const { info } = session;
  await info.initialize();
  expect(info.adBreaks).toMatchObject([
    { type: 'PreRoll', timeOffset: 0, duration: 8 },
    { type: 'MidRoll', timeOffset: 28, duration: 8 },
  ]);
  // Both breaks of 8 seconds lie before second 40 of the stream, so the viewer is at 40 - 8 - 8 =
  // 24 of the film, and the way back adds them again.
  expect([info.mapToUserPosition(eventPosition(40)), info.mapToAbsolutePosition(contentPosition(24))]).toEqual([
    24, 40,
  ]);
  // The jump from 10 to 50 passes the break at 28, while the pre-roll ended at 8.
  const ad = info.findForwardSkippedAd(eventPosition(10), eventPosition(50));
  expect(ad).toMatchObject({ id: 'marrowick', sequence: '1', timeOffset: 28 });
  expect(ad?.findEvent(TrackingEventsType.Midpoint)?.url).toMatch(
    /^http.*\?action=beacon&ad=marrowick&event=midpoint$/,
  );
  expect(ad?.findEvent(TrackingEventsType.Impression)?.url).toMatch(/^http.*&event=impression$/);
  // The header value tells who watches what, so it must not turn up in the log.
  expect(log()).not.toContain(headers['X-Client-Params']);
});
