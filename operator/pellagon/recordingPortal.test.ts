/*
 * Tests the recording requests through a signed-in visit: scheduling, changing, cancelling,
 * refusing and searching. The clock stands still at NOW_MS, so differences between two readings
 * come from the requests and not from passing time. The helpers list and readVersion read the
 * state back after a change, and findComing supplies an event to record.
 */
import { expect, test } from 'vitest';
import { requestTo } from '../../src/backoffice/core/http/JsonRequest';
import { command } from '../../src/backoffice/pellagon/protocol/commands';
import { RecordingEndpoints } from '../../src/backoffice/pellagon/protocol/portalEndpoints';
import { HOUR_MS } from '../catalogue/time';
import { signedInByCommand } from '../testing/commandClient';

const NOW_MS = Date.parse('2026-03-10T20:00:00Z');
const account = 'account-1001';

/**
 * Only the fields that these tests read. recordingStartTime is in seconds, while bookmark and
 * NOW_MS are in milliseconds.
 */
interface RecordingJson {
  readonly recordingId: string;
  readonly channelId: string;
  readonly recordingStartTime: number;
  readonly recordingProtected: boolean;
  readonly bookmark: number;
  readonly event: { readonly id: string; readonly title: string; readonly seriesID?: string };
}

async function atHome() {
  const visit = await signedInByCommand({ clock: { nowMs: () => NOW_MS } });
  const { ask, askRecordings } = visit;
  const list = async (): Promise<RecordingJson[]> =>
    (await askRecordings(requestTo(RecordingEndpoints.get_recordings, { account }))).recordings;
  const readVersion = async () =>
    (await askRecordings(requestTo(RecordingEndpoints.get_recordings_version, { account }))).version;
  const findComing = async (channel: string) => {
    // The window opens an hour from now and its last event is taken, so that the recording has not
    // begun when the test cancels it.
    const window = { fromMs: NOW_MS + HOUR_MS, toMs: NOW_MS + 4 * HOUR_MS };
    return (await ask(command('tv_get_events', [channel], window))).channels[channel].at(-1);
  };
  return { ...visit, list, readVersion, findComing };
}

test('what is recorded, changed and cancelled shows in the list, and in its version', async () => {
  const { askRecordings, list, readVersion, findComing } = await atHome();
  const before = await list();
  const version = await readVersion();
  // Two readings without a change between them must agree, or the different version expected
  // further down would prove nothing.
  expect(await readVersion()).toBe(version);

  const { id: eventId, startDateTime } = await findComing('channel-1');
  const wish = { eventId, preBuffer: 120, postBuffer: 0, recordingProtected: false };
  const { recordingId } = await askRecordings(requestTo(RecordingEndpoints.schedule_recording, { account }), wish);
  const find = async () => (await list()).find((recording) => recording.recordingId === recordingId);
  // Events count in milliseconds and recordings in seconds. The buffer of 120 moves the start two
  // minutes ahead: an event at 22:00:00 is recorded from 21:58:00.
  expect(await find()).toMatchObject({ event: { id: eventId }, recordingStartTime: startDateTime / 1000 - 120 });
  expect(await readVersion()).not.toBe(version);

  const one = { account, recordingId };
  await askRecordings(requestTo(RecordingEndpoints.modify_recording, one), { recordingProtected: true });
  // The second change sends no protection and no buffers. The check below shows that it leaves
  // both as they were.
  await askRecordings(requestTo(RecordingEndpoints.modify_recording, one), { recordingId, bookmark: 90_000 });
  expect(await find()).toMatchObject({ preBuffer: 120, recordingProtected: true, bookmark: 90_000 });
  // The event is still to come, so deleting leaves no trace and the list is equal to the one from
  // the start.
  await askRecordings(requestTo(RecordingEndpoints.delete_recording, one));
  expect(await list()).toEqual(before);
});

test('a series is recorded from one channel, and keeps what it has when it is cancelled', async () => {
  const { ask, askRecordings, list } = await atHome();
  const window = { fromMs: NOW_MS, toMs: NOW_MS + 24 * HOUR_MS };
  const { channels } = await ask(command('tv_get_events', ['channel-8'], window));
  // Only episodes carry a seriesID. The first one is taken, so the guide of this channel must hold
  // at least one within the day.
  const [{ seriesID: seriesId }] = channels['channel-8'].filter((event: RecordingJson['event']) => event.seriesID);
  const { series, scheduled } = await askRecordings(requestTo(RecordingEndpoints.schedule_series, { account }), {
    seriesId,
    channelId: 'channel-8',
  });
  const listEpisodes = async () => (await list()).filter(({ event }) => event.seriesID === seriesId);
  const episodes = await listEpisodes();
  // No other recording of this series may be in the list, or there would be more episodes than
  // were scheduled.
  expect(episodes).toHaveLength(scheduled.length);
  expect(new Set(episodes.map(({ channelId }) => channelId))).toEqual(new Set(['channel-8']));

  // The parameter is named seriesId, but takes the id of the series recording, not that of the
  // series in the catalogue.
  await askRecordings(requestTo(RecordingEndpoints.cancel_series, { account, seriesId: series.id }));
  // Seconds are turned into milliseconds to compare them with the clock. What starts exactly now
  // counts as begun and has to survive the cancelling.
  const begun = episodes.filter(({ recordingStartTime }) => recordingStartTime * 1000 <= NOW_MS);
  expect((await listEpisodes()).map(({ recordingId }) => recordingId)).toEqual(
    begun.map(({ recordingId }) => recordingId),
  );
});

test('a recording is refused where the channel forbids it, and to another account', async () => {
  const { askRecordings, findComing } = await atHome();
  const { id: eventId } = await findComing('channel-9');
  const schedule = (name: string) =>
    askRecordings(requestTo(RecordingEndpoints.schedule_recording, { account: name }), { eventId });
  expect(await schedule(account)).toMatchObject({ httpStatus: 403 });
  // The event is the same forbidden one, so this message also shows that the account is checked
  // before the channel.
  expect(await schedule('account-1002')).toMatchObject({ httpStatus: 403, message: 'Another account' });
});

test('recordings are found by the titles of what was recorded', async () => {
  const { askRecordings, list } = await atHome();
  const [recording] = await list();
  // This endpoint takes the account as accountId in its query, which is why the parameters are
  // written out here.
  const search = (kwds: string) =>
    askRecordings({
      ...requestTo(RecordingEndpoints.search_ndvr, {}),
      queryParams: { type: 'keyword', accountId: account, kwds },
    });
  const { search: found } = await search(recording?.event.title ?? '');
  // Other recordings may share the title, so the test asks only that this one is among the hits.
  expect(found.hits.hits).toContainEqual({ _source: { recordingId: recording?.recordingId } });
  expect((await search('nothing is called so')).search.hits.hits).toEqual([]);
});
