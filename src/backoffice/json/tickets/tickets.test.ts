/*
 * Tests tickets and counted streams through the real adapter and session manager, with a scripted
 * back office and fake timers. The requests to the concurrency control serve as the record: POST
 * claims a place, PUT keeps it alive and DELETE gives it back. The first tests cover refusals and
 * location checks, the middle ones the life of a stream, with lost answers, closing pages and
 * outages. The last ones deal with renewals, downloads and channels that need no ticket.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { Log, LogLevel } from '../../../core/log';
import { mw } from '../../../core/mw';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../core/time';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { asyncStorage } from '../../../platform/asyncStorage';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import type { HttpResponse } from '../../../platform/http';
import { platformServices } from '../../../platform/platformServices';
import { FakePages } from '../../../testing/FakePages';
import { createScriptedJsonAdapter } from '../../../testing/scriptedAdapters';
import { BOEvent } from '../../core/backOfficeEvents';
import { boProxy } from '../../core/boProxy';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { RootReporter } from '../../core/RootReporter';
import { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const channel = new ChannelObject('one', 'One', '', 1);
const request = { media: channel, playable: channel };

const ticket = (fields = {}) => jsonResponse({ url: 'first.m3u8', ticket: 'first', streamId: 42, ...fields });
/**
 * Without a code the body names no reason, and the status 403 is all that the error handling has
 * to go by.
 */
const refusal = (errorCode?: string) => jsonResponse({ errors: errorCode && [{ errorCode }] }, 403);

/**
 * The given answer serves ticket requests, and the concurrency control agrees to everything until
 * a test scripts it anew. counted reads the request log on each call, so it reflects what has been
 * sent so far.
 */
async function setUp(answer: HttpResponse) {
  const { adapter, http } = await createScriptedJsonAdapter();
  http.on('/ticket', answer).on('concurrency-control', jsonResponse({}));
  const counted = () => http.requestsTo('concurrency-control').map(({ method }) => method);
  const handleKeepAliveError = vi.fn();
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue({
    handleKeepAliveError,
  } as Partial<RootReporter> as RootReporter);
  const onLocationForbidden = vi.fn();
  adapter.on(BOEvent.PlaybackLocationForbidden, onLocationForbidden);
  const manager = adapter.getPlaybackSessionManager();
  return { adapter, manager, http, counted, handleKeepAliveError, onLocationForbidden };
}

// Intervals of minutes and tickets of hours pass at once, and a test can count the timers that are
// left over.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// The ticket is judged before its stream is counted, so the list of counted methods must stay
// empty in every row. That includes the last two, where the back office answers with success but
// the ticket lacks its stream id or its address.
it.each([
  ['the place', refusal('LocationNotAllowed'), MWErrorType.PlaybackLocationForbidden],
  ['a proxy', refusal('AnonymousProxyNotAllowed'), MWErrorType.PlaybackVPNForbidden],
  ['missing catch-up', refusal('TstvOperationUnavailable'), MWErrorType.PlaybackSessionContentNotAvailable],
  ['a missing right', refusal('NotEntitled'), MWErrorType.PlaybackEntitlementIssue],
  ['a refusal without reason', refusal(), MWErrorType.PlaybackEntitlementIssue],
  ['a server fault', jsonResponse({}, 500), MWErrorType.PlaybackSessionError],
  ['a ticket without stream id', ticket({ streamId: null }), MWErrorType.PlaybackSessionError],
  ['a ticket without address', ticket({ url: '' }), MWErrorType.PlaybackSessionNoAsset],
])('fails because of %s, and has no stream counted', async (_, answer, type) => {
  const { manager, counted } = await setUp(answer);
  await expect(manager.createSession(request)).rejects.toMatchObject({ type });
  expect(counted()).toEqual([]);
});

// offerSession fetches a ticket without claiming a place, so the log holds nothing from the
// concurrency control.
it('logs a server fault as an error, but not a refused ticket', async () => {
  const { manager, http } = await setUp(refusal('NotEntitled'));
  const log = vi.spyOn(Log, 'log');
  const hasLoggedError = () => log.mock.calls.some(([level]) => level === LogLevel.ERROR);
  await expect(manager.offerSession(request)).rejects.toThrow();
  expect(hasLoggedError()).toBe(false);
  http.on('/ticket', jsonResponse({}, 500));
  await expect(manager.offerSession(request)).rejects.toThrow();
  expect(hasLoggedError()).toBe(true);
});

it('announces that the place is refused, but not for a channel that nobody has chosen yet', async () => {
  const { manager, http, onLocationForbidden } = await setUp(refusal('LocationNotAllowed'));
  await expect(manager.offerSession({ ...request, isAhead: true })).rejects.toThrow();
  expect(onLocationForbidden).not.toHaveBeenCalled();
  await expect(manager.offerSession(request)).rejects.toThrow();
  expect(onLocationForbidden).toHaveBeenCalledOnce();
  // The third refusal is about a missing right, so the count of announcements must remain at one.
  http.on('/ticket', refusal('NotEntitled'));
  await expect(manager.offerSession(request)).rejects.toThrow();
  expect(onLocationForbidden).toHaveBeenCalledOnce();
});

// With an interval of 30 seconds, the first minute brings two checks: one is allowed and the other
// meets a 502, which decides nothing and raises no error. The third check, half a minute later, is
// a real refusal. The single POST comes from creating the session, so the checks have claimed no
// further place.
it('checks the place of a device that travels without taking a stream, and objects once it is forbidden', async () => {
  const { manager, http, counted, onLocationForbidden } = await setUp(ticket());
  http.on('geolocation-check/one', jsonResponse({}), jsonResponse({}, 502));
  Object.defineProperty(mw.configuration, 'playbackSessionGeoLocationCheckInterval', { value: 30 });
  const errors: MWErrorType[] = [];
  (await manager.createSession(request)).on(PlaybackSessionEvent.SessionError, ({ type }) => errors.push(type));
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect([errors, http.requestsTo('geolocation-check/one').length]).toEqual([[], 2]);
  http.on('geolocation-check/one', refusal('LocationNotAllowed'));
  await vi.advanceTimersByTimeAsync(MINUTE_MS / 2);
  expect([errors, counted()]).toEqual([[MWErrorType.PlaybackLocationForbidden], ['POST']]);
  expect(onLocationForbidden).toHaveBeenCalledOnce();
});

it.each([
  [403, MWErrorType.PlaybackTooManyConcurrentSessions],
  [500, MWErrorType.PlaybackSessionError],
])('fails when the concurrency control answers %i', async (status, type) => {
  const { manager, http } = await setUp(ticket());
  http.on('concurrency-control', jsonResponse({}, status));
  await expect(manager.createSession(request)).rejects.toMatchObject({ type });
});

// Seven minutes hold two keep-alives, at three and six minutes. Both get a 500, which is reported
// twice but doesn't stop the interval.
it('keeps the stream alive every three minutes, also after a failure, and hands it back once', async () => {
  const { manager, http, counted, handleKeepAliveError } = await setUp(ticket({ ticketExpiresIn: 3600 }));
  const session = await manager.createSession(request);
  http.on('concurrency-control', jsonResponse({}, 500));
  await vi.advanceTimersByTimeAsync(7 * MINUTE_MS);
  http.on('concurrency-control', jsonResponse({}));
  // Two ends at the same time must share one DELETE.
  await Promise.all(
    [SessionTerminationReason.UserAction, SessionTerminationReason.Other].map((reason) =>
      manager.destroySession(session, reason),
    ),
  );
  // Stands for a renewal that finishes late: though the ticket has an expiry, no timer may be set
  // after the end, as the final timer count shows.
  session.refresh();

  expect(counted()).toEqual(['POST', 'PUT', 'PUT', 'DELETE']);
  expect(handleKeepAliveError).toHaveBeenCalledTimes(2);
  expect(http.requests.at(-1)?.url).toMatch(/\/42\?assetId=one&deviceId=tv$/);
  expect(vi.getTimerCount()).toBe(0);
});

// In both rows the back office may have counted the stream although the client saw a failure. No
// session exists that could end it later, so the failed creation has to send the DELETE itself.
it.each([
  ['no answer has come', () => Promise.reject(new Error('The connection is lost'))],
  ['only a gateway has answered', async () => jsonResponse({}, 504)],
])('ends a stream that may have been counted, though %s', async (_, answer) => {
  const { manager, http, counted } = await setUp(ticket());
  http.on('concurrency-control', ({ method }) => (method === 'POST' ? answer() : jsonResponse({})));
  // The expectation is attached before the clock moves, so the rejection already has a handler
  // when it comes. It is awaited afterwards, since the retries need the time to pass.
  const refused = expect(manager.createSession(request)).rejects.toMatchObject({
    type: MWErrorType.PlaybackSessionError,
  });
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  await refused;
  expect(counted().filter((method) => method === 'DELETE')).toEqual(['DELETE']);
});

/** Up to the first pause of its viewer. */
async function restart() {
  // A new adapter has none of the former one's state in its fields, so an end still owed must
  // reach it by way of storage. Warming up opens the ticket office, which takes up such ends
  // again.
  const adapter = new Vrx8CatalogAdapter();
  await adapter.setParameters();
  adapter.getPlaybackSessionManager().warmUp();
  return adapter.getPlaybackSessionManager();
}

it('ends what a closing page plays, also in the next one if it went without a word, but nothing of other tabs', async () => {
  const { http } = await setUp(ticket());
  const pages = new FakePages();
  Object.assign(platformServices, { loadRuns: pages.loadRuns });
  const counted = new Set<string>();
  // Acts as a back office with two places: a DELETE frees one, and a third stream is refused.
  http.on('concurrency-control', ({ method, url }) => {
    const id = /control\/(\d+)/.exec(url)?.[1] ?? '';
    if (method === 'DELETE') counted.delete(id);
    else if (counted.size < 2) counted.add(id);
    else return refusal();
    return jsonResponse({});
  });
  // Page 0 stays open with stream 41. Page 1 is killed and leaves 42 behind, so both places are
  // taken when page 2 asks for 43; it succeeds only if 42 is ended first. Pages 2 and 3 close in
  // the regular way and give their own places back. In the end just 41 may be left: a page that
  // ended streams of other open tabs would have removed it too.
  for (const [page, streamId] of ['41', '42', '43', '44'].entries()) {
    pages.open(`page ${page}`);
    http.on('/ticket', ticket({ streamId }));
    await (await restart()).createSession(request);
    await vi.advanceTimersByTimeAsync(1);
    if (page === 1) pages.kill(`page ${page}`);
    if (page > 1) pages.close(`page ${page}`);
  }
  await vi.advanceTimersByTimeAsync(1);
  expect([...counted]).toEqual(['41']);
});

describe('an end that an outage has stopped', () => {
  // Leaves a stream whose DELETE has met a 503. destroySession resolves all the same, because the
  // end is kept for later. The request log is emptied so that the tests count just what follows.
  async function endInOutage() {
    const stage = await setUp(ticket());
    const session = await stage.manager.createSession(request);
    stage.http.on('concurrency-control', jsonResponse({}, 503));
    await stage.manager.destroySession(session, SessionTerminationReason.UserAction);
    expect(stage.counted()).toEqual(['POST', 'DELETE']);
    stage.http.requests.length = 0;
    return stage;
  }

  it('is sent again until the back office hears it', async () => {
    const { http, counted } = await endInOutage();
    // The first repetition falls within these 2.5 seconds and still meets the outage. The second
    // gets through, and after it no timer may remain.
    await vi.advanceTimersByTimeAsync(2500);
    http.on('concurrency-control', jsonResponse({}));
    await vi.advanceTimersByTimeAsync(MINUTE_MS);
    expect(counted()).toEqual(['DELETE', 'DELETE']);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('is sent before a new stream is refused its place', async () => {
    const { manager, http, counted } = await endInOutage();
    // The first POST is refused and everything after it succeeds. The order POST, DELETE, POST
    // shows that the owed end is delivered before the place is asked for again.
    http.on('concurrency-control', refusal(), jsonResponse({}));
    await manager.createSession(request);
    expect(counted()).toEqual(['POST', 'DELETE', 'POST']);
  });

  // After a minute the back office may still hold the place, so the end is sent. After an hour it
  // has long dropped a stream without keep-alives, and a DELETE would be pointless.
  it.each([
    ['is sent after a restart of the application', MINUTE_MS, ['DELETE']],
    ['is not sent once the back office has given up waiting for keep-alives', HOUR_MS, []],
  ])('%s', async (_, laterMs, expected) => {
    const { adapter, http, counted } = await endInOutage();
    adapter.clear();
    await vi.advanceTimersByTimeAsync(laterMs);
    http.on('concurrency-control', jsonResponse({}));
    // Two starts, because an end that was delivered in the first must not be sent again in the
    // second.
    for (let start = 0; start < 2; start++) {
      await restart();
      await vi.advanceTimersByTimeAsync(MINUTE_MS);
    }
    expect(counted()).toEqual(expected);
  });

  it('is not sent for the next viewer when it has failed only after the sign-out', async () => {
    const { adapter, manager, http, counted } = await setUp(ticket());
    const session = await manager.createSession(request);
    http.on('concurrency-control', jsonResponse({}, 503));
    const ending = manager.destroySession(session, SessionTerminationReason.UserAction);
    // The sign-out and the wiping of storage happen while the DELETE is still under way. When it
    // then fails, it must not be stored again, or the next start would send it on behalf of
    // another viewer. The expected list holds the original DELETE and no repetition.
    adapter.clear();
    await asyncStorage.clear();
    await ending;
    await restart();
    await vi.advanceTimersByTimeAsync(MINUTE_MS);
    expect(counted()).toEqual(['POST', 'DELETE']);
  });
});

it('asks for a renewal when the ticket expires, which changes only the ticket and its expiry', async () => {
  const { manager, http } = await setUp(ticket({ ticketExpiresIn: 3600 }));
  const session = await manager.createSession(request);
  const onNeedsRenewal = vi.fn();
  session.on(PlaybackSessionEvent.DRMNeedsRenewal, onNeedsRenewal);
  // One millisecond before the hour nothing may have happened; the next one triggers the request
  // for renewal.
  await vi.advanceTimersByTimeAsync(HOUR_MS - 1);
  expect(onNeedsRenewal).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(onNeedsRenewal).toHaveBeenCalledOnce();

  // Longer than a platform timer can wait.
  http.on('/ticket', ticket({ url: 'second.m3u8', ticket: 'second', streamId: 43, ticketExpiresIn: 30 * 86_400 }));
  // Thirty days are 2,592,000,000 ms, more than the 2,147,483,647 ms that setTimeout can hold; a
  // plain timer would overflow and fire at once. The hour that passes below would reveal that as a
  // second notification. The answer also brings another address and the stream 43, neither of
  // which may reach the session.
  (await manager.renewPlaybackSession({ ...request, session })).refresh();
  expect(session.getCurrentAsset()).toMatchObject({
    url: 'first.m3u8',
    streamId: '42',
    ticket: 'second',
    ticketExpiration: Date.now() + 30 * DAY_MS,
  });
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  expect(onNeedsRenewal).toHaveBeenCalledOnce();
});

// The one timer is that of the ticket's expiry, as a download sends no keep-alives. Ending rejects
// because there is no stream id to hand back, but the timers are stopped before that request is
// tried, so none is left.
it('neither counts nor keeps alive a download, and stops its timer though there is no stream to hand back', async () => {
  const { manager, counted } = await setUp(ticket({ streamId: null, ticketExpiresIn: 3600 }));
  const session = await manager.createSession({ ...request, offline: true });
  expect(vi.getTimerCount()).toBe(1);
  await expect(session.terminate(SessionTerminationReason.Other)).rejects.toThrow('Empty streamId');
  expect([counted(), vi.getTimerCount()]).toEqual([[], 0]);
});

it('needs no ticket for a channel that has its own address, until that fails', async () => {
  const { manager } = await setUp(ticket());
  const playable = new ChannelObject('one', 'One', '', 1, 'own.m3u8');
  expect((await manager.createSession({ media: playable, playable })).assets).toEqual([{ url: 'own.m3u8' }]);
  expect((await manager.createFallbackSession({ media: playable, playable })).assets).toMatchObject([
    { url: 'first.m3u8' },
  ]);
});
