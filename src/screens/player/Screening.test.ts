import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { PlaybackSessionEvent } from '../../backoffice/core/playback/playbackSessionEvents';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { DownloadObject } from '../../model/downloads/DownloadObject';
import { LiveEventObject } from '../../model/media/LiveEventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { EntitlementState } from '../../model/media/mediaTypes';
import { BaseMetadata } from '../../model/media/metadata';
import { TitleObject } from '../../model/media/TitleObject';
import { unlockedMedia } from '../../model/parental/UnlockedMedia';
import { DownloadStatus } from '../../platform/downloads';
import { NativeNotificationEvent } from '../../services/system/systemEvents';
import { storedDownload } from '../../testing/downloadRecords';
import { pass, playable, setUpOnDemand } from '../../testing/onDemandStage';
import { registerPorts } from '../../ui/frame/ports';
import { Screening } from './Screening';

function setUp({ isBlocked = false } = {}) {
  const stage = setUpOnDemand();
  const film = playable(new TitleObject('film'));
  film.isRestricted = () => isBlocked;
  const getTitleById = () => delay(100).then(() => film);
  Object.assign(mw.catalog, { getTitleById });
  const screening = new Screening(film, { contentLocation: '' });
  screening.start();
  return { ...stage, film, screening };
}

function watchMatch(end?: Date) {
  const stage = setUpOnDemand();
  const fields = { id: 'match', name: '', start: new Date(Date.now() - HOUR_MS), end, metadata: new BaseMetadata() };
  const match = playable(new LiveEventObject({ ...fields, entitlementState: EntitlementState.Entitled }));
  Object.assign(mw.catalog, { getLiveEventById: async () => match });
  const screening = new Screening(match, { position: 0, contentLocation: '' });
  screening.start();
  return { ...stage, screening };
}

beforeEach(() => {
  vi.useFakeTimers();
  unlockedMedia.reset();
  registerPorts({ unlock: undefined });
});
afterEach(() => void vi.useRealTimers());

it('starts nothing that parental control forbids', async () => {
  const { native, screening } = setUp({ isBlocked: true });
  await pass(1000);
  expect([screening.getState().status.block?.blocked, native.startedUrls]).toEqual([true, []]);
});

it.each([
  { answer: true, isStarted: true, isOver: undefined },
  { answer: false, isStarted: false, isOver: true },
])('asks for the PIN where nobody has, and takes $answer for an answer', async ({ answer, isStarted, isOver }) => {
  const askForPin = async (media: MediaObject) => {
    if (answer) unlockedMedia.unlock(media);
    return answer;
  };
  registerPorts({ unlock: async () => askForPin });
  const { native, screening } = setUp({ isBlocked: true });
  await pass(2000);
  expect([native.startedUrls, screening.getState().isOver]).toEqual([isStarted ? ['film'] : [], isOver]);
});

it.each([
  { when: 'in the middle', minutesLeft: 60, hasEndedEarly: undefined, url: 'match' },
  { when: 'shortly before its end', minutesLeft: 3, hasEndedEarly: true, url: undefined },
])('a live event that breaks off $when is waited for only while it can come back', async (event) => {
  const { native, player, screening } = watchMatch(new Date(Date.now() + event.minutesLeft * MINUTE_MS));
  const starts = vi.spyOn(player, 'start');
  await pass(2000);
  expect(native.url).toBe('match');
  native.report('error', { error: MWErrorType.PlaybackSourceError });
  await pass(1000);
  expect(screening.getState().hasEndedEarly).toBe(event.hasEndedEarly);
  await pass(40_000);
  expect(native.url).toBe(event.url);
  expect(starts.mock.lastCall?.[2]?.position, 'it comes back live').toBeUndefined();
  await pass(HOUR_MS);
  expect([native.url, screening.getState().isOver]).toEqual([undefined, true]);
});

it('stays with a live event whose end nobody has named, and comes back to it', async () => {
  const { native, screening } = watchMatch();
  await pass(3 * HOUR_MS);
  native.report('error', { error: MWErrorType.PlaybackSourceError });
  await pass(40_000);
  expect([native.url, screening.getState().isOver]).toEqual(['match', undefined]);
});

it('starts nothing for a viewer who has left while the record was fetched', async () => {
  const { native, screening } = setUp();
  await pass(50);
  screening.dispose();
  await pass(1000);
  expect(native.startedUrls).toEqual([]);
});

it('plays a download without a network from its start to its end', async () => {
  const { native, player } = setUpOnDemand();
  const getTitleById = () => Promise.reject(new MWError(MWErrorType.NetworkNoConnection));
  Object.assign(mw.catalog, { getTitleById });
  const download = new DownloadObject(
    storedDownload({ id: 'd1', status: DownloadStatus.Downloaded }, { approved: true }),
  );
  const screening = new Screening(download, { contentLocation: '' });
  screening.start();
  await pass(2000);
  expect([screening.getState().status.isReady, player.getCurrentMedia()]).toEqual([true, download]);
  native.report('endOfContent', { url: 'download://d1' });
  await pass(100);
  expect(screening.getState().hasEnded).toBe(true);
});

it('comes straight back at the bookmark that is still being saved', async () => {
  const { player, profile, film, screening } = setUp();
  profile.setBookmark.mockImplementation((_, seconds) => delay(1000).then(() => film.setLocalBookmark(seconds)));
  await pass(2000);
  void player.changeParameters({ position: 600 });
  await pass(2000);
  screening.dispose();
  await pass(100);
  new Screening(film, { contentLocation: '' }).start();
  await pass(3000);
  expect(player.getParameters().position).toBeGreaterThan(600);
});

it('comes back by itself where it was, and paused if it was', async () => {
  const { native, player, screening } = setUp();
  await pass(2000);
  void player.changeParameters({ position: 600 });
  await pass(2000);
  void player.changeParameters({ playRate: 0 });
  await pass(1000);
  native.report('error', { error: MWErrorType.PlaybackSourceError });
  await pass(1000);
  expect([native.url, screening.getState().status.error?.type]).toEqual([undefined, MWErrorType.PlaybackSourceError]);
  await pass(32_000);
  expect([native.url, screening.getState().status.error, player.getParameters().playRate]).toEqual([
    'film',
    undefined,
    0,
  ]);
  expect(player.getParameters().position).toBeCloseTo(602, -1);
});

it('comes back playing after the back office has ended the session of its stream', async () => {
  const { native, player, backOffice } = setUp();
  await pass(2000);
  for (const session of backOffice.counted) {
    session.notify(PlaybackSessionEvent.SessionError, new MWError(MWErrorType.PlaybackSessionExpired));
  }
  await pass(1000);
  expect(native.url).toBeUndefined();
  await pass(32_000);
  expect([native.url, player.getParameters().playRate]).toEqual(['film', 1]);
});

it('goes on where it was when its session is over, also if the new one has no stream for it at first', async () => {
  const { native, player, sessions, backOffice } = setUp();
  await pass(2000);
  void player.changeParameters({ position: 600 });
  await pass(2000);
  backOffice.refusal = new MWError(MWErrorType.PlaybackSourceError);
  sessions.notify(BackOfficeEvent.LoginSessionRenewed);
  await pass(1000);
  expect(native.url).toBeUndefined();
  backOffice.refusal = undefined;
  await pass(32_000);
  expect([native.startedUrls, player.getParameters().position]).toEqual([['film', 'film'], expect.closeTo(602, -1)]);
});

it('goes on where it was after the device has asked for silence, but only for a viewer who wants that', async () => {
  const { native, player, device, network, screening } = setUp();
  await pass(2000);
  void player.changeParameters({ position: 600 });
  await pass(2000);
  device.notify(NativeNotificationEvent.PlaybackStopRequest);
  network.setState({ isConnected: false });
  network.setState({ isConnected: true });
  await pass(HOUR_MS);
  expect([native.url, screening.getState().status.error?.type]).toEqual([
    undefined,
    MWErrorType.PlaybackStoppedByDevice,
  ]);
  screening.play();
  await pass(2000);
  expect([native.url, player.getParameters().position]).toEqual(['film', expect.closeTo(603, -1)]);
});

it.each([
  { does: 'starts silently', startedBeforeMs: 50, playRate: 0 },
  { does: 'comes back silently after a failure', startedBeforeMs: 2000, playRate: 0 },
  { does: 'comes back after a failure', startedBeforeMs: 2000, playsInBackground: true, playRate: 1 },
])(
  '$does for a viewer who looks at something else',
  async ({ startedBeforeMs, playRate, playsInBackground = false }) => {
    const { native, lifecycle, player, backOffice } = setUp();
    lifecycle.playsInBackground = playsInBackground;
    backOffice.assetOf = (url) => ({ url, playbackLimitations: { allowPause: true } });
    await pass(startedBeforeMs);
    if (native.url) native.report('error', { error: MWErrorType.PlaybackSourceError });
    lifecycle.setState('background');
    await pass(33_000);
    expect([native.url, player.getParameters().playRate]).toEqual(['film', playRate]);
  },
);
