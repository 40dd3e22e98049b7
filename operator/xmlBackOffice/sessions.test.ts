/*
 * Tries playback sessions over HTTP: opening them, keeping them alive, ending them, letting them
 * lapse and asking for keys with them. `visit` signs a visitor in and hands out short calls that
 * resolve to either the session or the text of the refusal, so a test compares both in the same
 * way. Through `control` a test acts as the operator.
 */
import { expect, it } from 'vitest';
import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { CREATE_SESSION_PATH, endSessionPath, keepAlivePath } from '../../src/backoffice/xml/protocol/sessions';
import { encodeObject } from '../../src/core/base64';
import { createUnsignedJWT } from '../../src/core/jwt';
import { MINUTE_MS } from '../../src/core/time';
import { wallClock } from '../clock';
import { keyIdOf } from '../streams/Keyring';
import { Visitor } from '../testing/Visitor';

/**
 * A test may bring its own clock and so move time without waiting.
 */
async function visit(clock = wallClock) {
  const visitor = await Visitor.signedIn({ backOffice: 'Vrx7', clock });
  const { BOURL } = visitor.environment;
  const send = async (path: string, body = '', method = 'POST') => {
    const headers = { authorization: `KelvToken token="${visitor.accessToken}" class="personal"` };
    const response = await fetch(`${BOURL}/${path}`, { method, headers, body });
    const { Session, Error: refusal } = await response.json();
    // A refusal is reduced to its internal code; a reply with neither gives undefined.
    return Session ?? refusal?.InternalError;
  };
  const open = (field: 'ChannelId' | 'ContentId', id: string) =>
    send(CREATE_SESSION_PATH, `<CreateSession><${field}>${id}</${field}></CreateSession>`);
  return {
    ...visitor.operator,
    open,
    keepAlive: (id: string) => send(keepAlivePath(id)),
    end: (id: string) => send(endSessionPath(id), '', 'DELETE'),
  };
}

it('opens a session for what the household may watch, and says why not', async () => {
  const { control, open, end, url } = await visit();
  const { id, State, Playlist } = await open('ChannelId', 'channel-1');
  expect([State, Playlist.Channel.Value]).toEqual(['Created', `${url}/streams/live/channel-1/master.m3u8`]);
  expect((await open('ContentId', 'film-short')).Playlist.Asset.allowPause).toBe(true);
  // Three different reasons: a channel that the household has no right to, an id that nothing
  // answers to, and a series, which exists but can't be played itself.
  expect(await open('ChannelId', 'channel-52')).toBe('EAccess.EntitlementIssue');
  expect(await open('ContentId', 'film-0')).toBe('EInvalidContentId');
  expect(await open('ContentId', 'series-1')).toBe('ESession5J.IncompatibleContentDetected');

  await end(id);
  // Two sessions were opened and the channel's was ended, so one is left. The array has to match
  // in length, which also shows that the refused attempts left nothing behind.
  expect(await control.fetchSessions()).toMatchObject([{ username: 'demo', streamOf: 'film-short' }]);
  await control.moveViewers('abroad');
  // The same channel opened before the move, so only the place can be the reason.
  expect(await open('ChannelId', 'channel-1')).toBe('EGeoLocation.AccessFromLocationForbidden');
});

it('tells a player that its session was ended, until it gives it back', async () => {
  const { control, open, keepAlive, end } = await visit();
  const { id } = await open('ChannelId', 'channel-1');
  expect(await keepAlive(id)).toEqual({ id, State: 'Created' });
  await control.endSessions('EntitlementTimedOut');
  // The ended session is still known by its id, and answers with the state that the operator gave
  // it.
  expect(await keepAlive(id)).toEqual({ id, State: 'EntitlementTimedOut' });
  await end(id);
  expect(await keepAlive(id)).toBe('EInvalidSessionId');
});

it('forgets a session that was silent for half an hour', async () => {
  let silenceMs = 0;
  // `silenceMs` is read anew at each call, so assigning to it later moves the clock.
  const { open, keepAlive } = await visit({ nowMs: () => Date.now() + silenceMs });
  const { id } = await open('ChannelId', 'channel-1');
  // Half an hour on top of the real time that has passed since the opening is enough.
  silenceMs = 30 * MINUTE_MS;
  expect(await keepAlive(id)).toBe('EInvalidSessionId');
});

it('gives a key to whoever has an open session for that stream', async () => {
  const { control, open, url } = await visit();
  const { id } = await open('ContentId', 'film-protected');
  // The header is a parameter because the session is accepted in either of two.
  const askLicence = async (streamId: string, session: string, header = RequestHeadersKeys.ClientAttributes) => {
    const attributes = encodeObject({ sessionId: createUnsignedJWT({ session }) });
    const response = await fetch(`${url}/licence?streamId=${streamId}`, {
      method: 'POST',
      headers: { [header]: attributes },
      body: JSON.stringify({ kids: [keyIdOf(streamId).toString('base64url')] }),
    });
    return response.status;
  };
  expect(await askLicence('film-protected', id)).toBe(200);
  expect(await askLicence('film-protected', id, RequestHeadersKeys.CustomData)).toBe(200);
  expect(await askLicence('film-protected', 'guessed')).toBe(401);
  // The session is open, but for another stream.
  expect(await askLicence('channel-24', id)).toBe(401);
  await control.endSessions('Deleted');
  // The very request that succeeded above fails once the session has been ended.
  expect(await askLicence('film-protected', id)).toBe(401);
});
