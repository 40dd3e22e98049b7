/*
 * Drives the session manager, its sessions and the mapper against scripted HTTP answers and a fake
 * clock. `setUp` scripts the back office and returns the means to open a session, to count what
 * was sent and to see which errors were announced. The tests then move the clock by one keep-alive
 * interval at a time and compare the requests. The last test needs none of this and calls the
 * mapper directly.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { MINUTE_MS } from '../../../core/time';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { DeviceManager } from '../../../platform/DeviceManager';
import { jsonResponse, textResponse } from '../../../platform/fake/ScriptedHttp';
import type { HttpResponse } from '../../../platform/http';
import { captureLog } from '../../../testing/captureLog';
import { createScriptedXmlAdapter } from '../../../testing/scriptedAdapters';
import { BOEvent } from '../../core/backOfficeEvents';
import { boProxy } from '../../core/boProxy';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { RootReporter } from '../../core/RootReporter';
import { QuorinInternalError } from '../protocol/errorCodes';
import { playbackSessionFromJson } from './sessionMapper';

const channel = new ChannelObject('one', 'One', '', 1);
/**
 * The fraction shows that the position is rounded down: 61 is what must be sent.
 */
const request = { media: channel, playable: channel, playbackParametersProvider: { getPosition: () => 61.7 } };
/**
 * Moving the clock by this much brings exactly one heartbeat.
 */
const KEEP_ALIVE_MS = 3 * MINUTE_MS;

const session = (State: string, Playlist = {}) => jsonResponse({ Session: { id: 's1', State, Playlist } });
/**
 * The back office can refuse with status 200 as well, so the error in the body has to be enough.
 */
const refusal = (InternalError: string, status = 200) => jsonResponse({ Error: { InternalError } }, status);

async function setUp(created: HttpResponse = session('Created', { Channel: { Value: 'live.mpd' } })) {
  const { adapter, http } = await createScriptedXmlAdapter([{ id: 'Channel' }]);
  // The space shows that the device id goes into the address as it is, not encoded.
  DeviceManager.getInstance().setId('tv 1');
  // The first script answers both heartbeats and endings, as both have `s1` in their path; the
  // second answers the creation. An empty object has no state and so keeps the session going.
  http.on('/Session/s1', jsonResponse({})).on('/Session/props', created);
  const handleKeepAliveError = vi.fn();
  // Only the method that a failed heartbeat calls is supplied.
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue({
    handleKeepAliveError,
  } as Partial<RootReporter> as RootReporter);
  // Collects the adapter's event and the session's errors in one list, so a test sees all that was
  // announced.
  const errors: string[] = [];
  adapter.on(BOEvent.PlaybackLocationForbidden, () => void errors.push('abroad'));
  const manager = adapter.getPlaybackSessionManager();
  const open = async () => {
    const opened = await manager.createSession(request);
    opened.on(PlaybackSessionEvent.SessionError, ({ type }) => errors.push(MWErrorType[type]));
    return opened;
  };
  // POST covers creations and heartbeats, DELETE the endings.
  const sent = (method: string) => http.requestsTo('/Session/').filter((entry) => entry.method === method);
  return { adapter, http, manager, open, errors, handleKeepAliveError, sent };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('opens a session, keeps it alive and ends it once, with the place that was reached', async () => {
  const { open, sent } = await setUp();
  const opened = await open();
  expect(opened.getCurrentAsset().url).toBe('live.mpd');
  await vi.advanceTimersByTimeAsync(KEEP_ALIVE_MS);
  // Both are called before either has finished. The second joins the first, so a single ending is
  // sent, with the viewer's code.
  await Promise.all([
    opened.terminate(SessionTerminationReason.UserAction),
    opened.terminate(SessionTerminationReason.Other),
  ]);
  // Another interval passes without a further POST in the list below, which shows that the timer
  // has stopped.
  await vi.advanceTimersByTimeAsync(KEEP_ALIVE_MS);
  expect(sent('POST').map(({ url, body }) => [url, body])).toEqual([
    [
      'https://bo.example/Session/props/Playlist,State?Output=JSON&CpeId=tv 1&ProfileId=profile',
      '<CreateSession><ChannelId>one</ChannelId></CreateSession>',
    ],
    [
      'https://bo.example/Session/s1/KeepAlive/props/State',
      '<KeepAliveNotification><TrackId>0</TrackId><TimeOffset>61</TimeOffset></KeepAliveNotification>',
    ],
  ]);
  expect(sent('DELETE').map(({ body }) => body)).toEqual([
    '<DeleteSession><TrackId>0</TrackId><TimeOffset>61</TimeOffset><SessionEndCode>0</SessionEndCode>' +
      '<SessionEndDescription>Ended by the viewer</SessionEndDescription></DeleteSession>',
  ]);
});

// Each row holds the answer to a heartbeat, the errors that the player hears and the number of
// endings sent. A session deleted elsewhere is ended without a word to the player; after a 503 it
// isn't ended at all.
it.each<[answer: string, HttpResponse, errors: string[], endings: number]>([
  ['ended elsewhere', session('Deleted'), [], 1],
  ['no longer paid for', session('EntitlementTimedOut'), ['PlaybackEntitlementIssue'], 1],
  ['unknown', refusal(QuorinInternalError.EInvalidSessionId), ['PlaybackSessionExpired'], 1],
  ['not heard of for a moment', jsonResponse({}, 503), [], 0],
])('tells the player of a session that is %s, where the viewer must know', async (_case, answer, expected, endings) => {
  const { http, open, errors, sent, handleKeepAliveError } = await setUp();
  await open();
  // Scripted after the opening, and more narrowly than `/Session/s1`, which matches the same
  // address.
  http.on('/KeepAlive/', answer);
  await vi.advanceTimersByTimeAsync(KEEP_ALIVE_MS);
  expect([errors, sent('DELETE').length]).toEqual([expected, endings]);
  // The reporter hears of every failed heartbeat, whether or not the session is over.
  expect(handleKeepAliveError).toHaveBeenCalledOnce();
});

it('announces that the device is abroad', async () => {
  const { open, errors } = await setUp(refusal(QuorinInternalError.EGeoLocationAccessFromLocationForbidden, 403));
  // The event comes on top of the rejection and doesn't replace it.
  await expect(open()).rejects.toMatchObject({ type: MWErrorType.PlaybackLocationForbidden });
  expect(errors).toEqual(['abroad']);
});

it('gives back the place of a stream that ended in an outage before it asks for another', async () => {
  const { http, open, sent } = await setUp();
  const first = await open();
  // The first ending meets the outage; the one after it is heard.
  http.on('/Session/s1', jsonResponse({}, 503), jsonResponse({}));
  await first.terminate(SessionTerminationReason.UserAction);
  // The place counts as taken until a second DELETE has arrived, so `open` can succeed only if the
  // manager repeats the failed ending by itself.
  const isFull = () => sent('DELETE').length < 2;
  const full = refusal(QuorinInternalError.ESystemTooManyConcurrentSessions);
  http.on('/Session/props', () => (isFull() ? full : session('Created')));
  await open();
  expect(sent('DELETE')).toHaveLength(2);
});

// A web page with status 200 is no word from the back office, so the ending is told again: two
// requests. A refusal is an answer, though a bad one, so one request is enough.
it.each([
  ["answered by a gateway's page", textResponse('<html>', 200, 'text/html'), 2],
  ['refused', refusal(QuorinInternalError.ERestServiceError), 1],
])('tells the end of a stream until it is heard: %s', async (_, answer, times) => {
  const { http, open, sent } = await setUp();
  const opened = await open();
  http.on('/Session/s1', answer, jsonResponse({}));
  await opened.terminate(SessionTerminationReason.UserAction);
  // Leaves time for a repeat, and would also reveal one too many.
  await vi.advanceTimersByTimeAsync(KEEP_ALIVE_MS);
  expect(sent('DELETE')).toHaveLength(times);
});

it('plays what is listed in order, and then what partners serve, whose tokens nobody logs', () => {
  const log = captureLog();
  // Writes `Value` with a capital, the spelling that the mapper has to cope with in the back
  // office's answers.
  const parameters = (values: object) => Object.entries(values).map(([type, Value]) => ({ type, Value }));
  // Ordinal 0 would put the partners first if they were sorted together with the operator's own
  // assets.
  const partner = (managedBy: string, values: object) => ({
    managedBy,
    ordinal: 0,
    Content: { PlaybackUrl: managedBy, CustomParameters: parameters(values) },
  });
  // Listed out of order, with pausing forbidden for ordinal 1 alone, so the flags show that each
  // limitation moved along with its asset.
  const Asset = [2, 1, 3].map((ordinal) => ({ ordinal, Value: `${ordinal}.mpd`, allowPause: ordinal > 1 }));
  const RemoteAsset = [
    partner('Norvik', { LA_URL: 'https://licence', tokenID: 'secret' }),
    partner('Unknown', {}),
    partner('Rillo', { 'license-request-custom-header-data': 'secret', 'custom-certificate-url': 'https://fps' }),
  ];
  const json = { id: 7, State: 'Created', Playlist: { Asset, RemoteAsset } };
  const { assets } = playbackSessionFromJson(json);
  expect(assets.map(({ url }) => url)).toEqual(['1.mpd', '2.mpd', '3.mpd', 'Norvik', 'Rillo']);
  // The partners' entries say nothing about pausing, and that stays undefined instead of becoming
  // false.
  expect(assets.map(({ playbackLimitations }) => playbackLimitations?.allowPause)).toEqual([
    ...[false, true, true],
    ...[undefined, undefined],
  ]);
  const [norvik, rillo] = assets.slice(-2);
  expect(norvik?.drmAsset).toEqual({
    url: 'https://licence',
    customParameters: { countryId: '', operatorId: '', tokenId: 'secret' },
  });
  expect(rillo?.drmAsset?.customParameters).toEqual({ customCertificateUrl: 'https://fps' });
  // Decodes the header again. The value comes from the parameter
  // `license-request-custom-header-data`, and the missing device id is an empty text.
  expect(JSON.parse(atob(rillo?.drmAsset?.headers?.['Drm-Attributes'] ?? ''))).toMatchObject({
    managedBy: 'Rillo',
    'license-request-custom-header-value': 'secret',
    'device-id': '',
  });
  // Both partners carry the same word as their token, so one check covers the two.
  expect(log()).not.toContain('secret');
});
