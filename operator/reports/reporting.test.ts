/*
 * Sends reports to a running operator as a signed-in visitor would, and reads back through its
 * control what was taken, refused and found at fault. Each test sets up its own visitor and a
 * clock that moves only when the test moves it, so times in the expected sentences are exact.
 * Covered are the checks of packages, repeated events after a lost answer, viewings that nobody
 * reported, and the script for tags.
 */
import { expect, it } from 'vitest';
import { Visitor } from '../testing/Visitor';

const START_MS = Date.parse('2031-03-04T20:00:00Z');

const HEADER = {
  packageId: 'p1',
  packageTimestamp: START_MS,
  timezone: 'Asia/Jerusalem',
  appVersion: '1.0',
  deviceType: 'tizen',
  deviceId: 'tv',
  protocolVersion: '3.4.0',
};
const EVENT = { eventId: 'e1', eventTimestamp: START_MS, profileId: '' };
/**
 * It has neither `contentLocation` nor `sessionRunLog`, so it is good only for refusals. The
 * expected messages name `epgStationId` and `errorCode`, which come before those two in the table
 * of fields.
 */
const VIEWING = {
  ...EVENT,
  ...{ assetId: 'film', assetType: 1, distributionType: 'Streaming', duration: 0, epgEventId: '', epgStationId: '' },
  ...{ eventType: '001', errorCode: null },
};
const FEEDBACK = { ...EVENT, feedbackKey: 'idea', feedbackFreeText: 'שלום' };

async function setUp() {
  // `nowMs` reads the field at each call, so a test moves the time of the operator by changing
  // `timeMs`.
  const clock = { timeMs: START_MS, nowMs: () => clock.timeMs };
  const visitor = await Visitor.signedIn({ clock, collectsReports: true });
  return { clock, visitor, control: visitor.operator.control };
}

it('takes in what is exactly as agreed, and names the field of what is not', async () => {
  const { visitor, control } = await setUp();
  const send = async (changes: object, path = 'packages') => {
    // The changes come last and replace whole keys, so a changed header has to be given complete.
    const content = { packageHeader: HEADER, feedback: [FEEDBACK], ...changes };
    const response = await visitor.send('analytics', path, 'POST', content);
    return response.ok ? 'taken' : (await response.json()).message;
  };
  expect(await send({})).toBe('taken');
  // Each is awaited before the next is sent, so the operator sees them in the order in which they
  // are expected below.
  const refusals = [
    await send({ packageHeader: { ...HEADER, timezone: 'Home' } }),
    await send({ feedback: [FEEDBACK, { ...FEEDBACK, feedbackKey: undefined }] }),
    await send({ appEvents: [{ ...EVENT, appEventType: '001', data: {}, mood: 'good' }] }),
    await send({ viewershipEvent: [] }),
    await send({ viewershipEvent: [{ ...VIEWING, assetId: '' }] }),
    await send({ viewershipEvent: [{ ...VIEWING, eventType: '003' }] }),
    await send({}, 'guest-packages'),
  ];
  expect(refusals).toEqual([
    'packageHeader.timezone: expected the name of a time zone',
    'feedback[1].feedbackKey: expected a text that is not empty',
    'appEvents[0].mood: is not known',
    'viewershipEvent: expected a list that is not empty',
    'viewershipEvent[0].epgStationId: expected a text that is not empty',
    'viewershipEvent[0].errorCode: expected a whole number',
    'a guest has no token to send',
  ]);
  // Changed only now, as the sends before need the real token.
  visitor.accessToken = 'forged';
  expect(await send({})).toBe('No valid session token');

  const reported = await control.fetchReports();
  // Arrays have to match in full here: the forged token adds no refusal, and of all that was sent
  // just the first package was taken.
  expect(reported).toMatchObject({
    refusals,
    packages: [{ isAnswerUnsure: false, content: { feedback: [FEEDBACK] } }],
  });
  expect(await control.judgeReports()).toEqual(refusals.map((reason) => `A package was refused: ${reason}`));
});

it('knows that an answer was lost, so that the same events may come again', async () => {
  const { visitor, control } = await setUp();
  await control.cause({ kind: 'drop', service: 'analytics', times: 1 });
  const send = () => visitor.send('analytics', 'packages', 'POST', { packageHeader: HEADER, feedback: [FEEDBACK] });
  // The answer to this one is dropped, and the failure of the request is what the test wants, so
  // it is swallowed.
  await send().catch(() => {});
  expect((await send()).ok).toBe(true);
  // After a lost answer the second sending is no fault. That one was answered, so the third is.
  expect(await control.judgeReports()).toEqual([]);
  await send();
  expect(await control.judgeReports()).toEqual(['The event e1 was sent twice']);
});

it('sees who watches what, but takes no ticket for a viewing', async () => {
  const { clock, visitor, control } = await setUp();
  async function fetchAhead(assetId: string) {
    const ticket = await (await visitor.send('playback', 'ticket', 'POST', { assetId })).json();
    // Cuts off what follows the last slash: x/master.m3u8 becomes x/, from which the segments are
    // fetched.
    const folder = ticket.url.replace(/[^/]+$/, '');
    // The two spots before the film, and its first seconds.
    for (let number = 0; number < 6; number++) expect((await fetch(`${folder}video-360p/${number}.m4s`)).ok).toBe(true);
    return { ...ticket, count: (method: string) => visitor.send('concurrency-control', ticket.streamId, method) };
  }
  const { url, count } = await fetchAhead('film-with-ads');
  // Fetched but not counted: the expected faults don't mention it.
  await fetchAhead('film-short');
  await count('POST');
  // From the POST at 20:00:00 to the DELETE at 20:00:11, which is the 11 s in the sentence below.
  clock.timeMs += 11_000;
  await count('PUT');
  await count('DELETE');
  expect(await control.judgeReports()).toEqual([
    'film-with-ads was watched from 20:00:00 for 11 s, and nobody reported it',
  ]);

  const vmap = await (await fetch(`${url}?sessionId=1&action=vmap`)).text();
  // The address stands in a CDATA section of the midpoint event. The same address with an ending
  // that no event has must give 404.
  const [, beacon = ''] = /event="midpoint"><!\[CDATA\[(.+?)\]\]>/.exec(vmap) ?? [];
  expect([(await fetch(beacon)).status, (await fetch(`${beacon}-day`)).status]).toEqual([204, 404]);
});

it('hears all that a page tells its tag manager, also before that was loaded', async () => {
  const { visitor, control } = await setUp();
  const script = await (await fetch(`${visitor.operator.url}/tags/gtm.js?id=GTM-1`)).text();
  const page = { dataLayer: [{ event: 'early' }] };
  // The parameter is called `window`, so the script finds the page object under that name and the
  // globals of the test stay as they are.
  new Function('window', script)(page);
  page.dataLayer.push({ event: 'late' });
  // The replaced `push` must still add the entry to the list, besides sending it.
  expect(page.dataLayer).toHaveLength(2);
  // The script doesn't wait for its requests, so the two entries may arrive a little later.
  await expect.poll(async () => (await control.fetchReports()).tags).toHaveLength(2);
});
