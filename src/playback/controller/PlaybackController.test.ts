import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { BadStatusError } from '../../backoffice/core/http/errorFromStatus';
import { PlaybackSessionEvent } from '../../backoffice/core/playback/playbackSessionEvents';
import type { ReportedPlaybackState, RootReporterBuilder } from '../../backoffice/core/RootReporter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { delay } from '../../core/timers';
import { ContentType } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { PlaybackFailure, PlayerType } from '../../platform/nativePlayer';
import { setUpPlayback } from '../../testing/playbackStage';
import { DummyCDNSessionManager } from '../cdn/DummyCDNSessionManager';
import type { DRMSessionManager } from '../drm/DRMSessionManager';
import { drmFactory } from '../drm/drmFactory';
import { PlaybackEngine } from '../PlaybackEngine';
import { PlayerViews } from '../PlayerViews';
import type { StartParameters } from '../playbackRecords';
import { PlayerEvent } from '../playerEvents';
import { streamPosition } from '../positions';
import { RewindDirection } from '../rewinder/rewinderTypes';
import { PlaybackController } from './PlaybackController';

const { Zapper, Fullscreen } = PlayerViews;
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const refusal = (type: MWErrorType) => Promise.reject(new PlaybackFailure(0, new MWError(type)));

/** A kind that adds nothing, and lets the test do what kinds do. */
class PlainController extends PlaybackController {
  readonly follow = (offset: number) => this.timeline.setOffset(streamPosition(offset));
  readonly show = () => this.stream.set({ playerType: this.playerType, hideVideo: false, mute: false });
}

function setUp({ hasFallback = false, profile = {} } = {}) {
  const stage = setUpPlayback({ languages: profile });
  const { player, native, channels } = stage;
  const controller = new PlainController(PlayerType.MAIN, ContentType.VOD);
  vi.spyOn(PlaybackEngine.prototype, 'createController').mockResolvedValue(controller);
  const film = new TitleObject('film');
  vi.spyOn(film, 'getPlayable').mockReturnValue(channels[0] as never);
  vi.spyOn(channels[0], 'hasFallbackPlayback').mockReturnValue(hasFallback);
  native.contentOf = () => ({ durationS: 3600, audioLanguages: ['en', 'he'], subtitleLanguages: ['en', 'he'] });
  async function start(parameters?: StartParameters, viewId = Zapper): Promise<unknown> {
    const outcome = player.start(viewId, film, parameters).catch((error: unknown) => error);
    await pass(100);
    return outcome;
  }
  return { ...stage, controller, start, output: () => [native.isHidden, native.isMuted] };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  boProxy.reportersBuilder = undefined;
});

describe('a start that the device refuses', () => {
  it.each([
    ['plays the fallback', 1, undefined, ['film']],
    ['gives up after one fallback', 9, expect.objectContaining({ type: MWErrorType.PlaybackSourceError }), []],
  ])('%s, and has closed the sessions of the first run', async (_, refusals, outcome, counted) => {
    const { native, backOffice, start } = setUp({ hasFallback: true });
    const endCdnSession = vi.spyOn(DummyCDNSessionManager.prototype, 'destroySession');
    const endedAtStarts: number[] = [];
    native.onStart = () => {
      endedAtStarts.push(endCdnSession.mock.calls.length);
      return endedAtStarts.length <= refusals ? refusal(MWErrorType.PlaybackSourceError) : undefined;
    };
    expect(await start()).toEqual(outcome);
    expect([endedAtStarts, backOffice.countedIds]).toEqual([[0, 1], counted]);
    if (!outcome) expect(native.isHidden).toBe(false);
  });

  it.each([
    ['a key error', MWErrorType.NativePlayerDrmDvbKeyError, true, MWErrorType.NativePlayerDrmDvbKeyError],
    ['a lost network', MWErrorType.PlaybackSourceError, false, MWErrorType.NetworkNoConnection],
  ])('tries no fallback for %s', async (_, nativeType, isConnected, type) => {
    const { native, network, start } = setUp({ hasFallback: true });
    network.setState({ isConnected });
    native.onStart = () => refusal(nativeType);
    expect([await start(), native.startedUrls]).toEqual([expect.objectContaining({ type }), ['film']]);
  });

  it('is repeated in the view that has replaced its own', async () => {
    const { player, native, start } = setUp();
    native.onStart = async () => {
      if (native.viewId !== Zapper) return;
      await player.switchPlayerView(Fullscreen);
      await refusal(MWErrorType.NativePlayerPlayerNotFound);
    };
    expect([await start(), native.viewId, native.startedUrls.length]).toEqual([undefined, Fullscreen, 2]);
  });
});

it('hands licence data to the device alone, at the start and at a renewal', async () => {
  const { player, native, backOffice, start } = setUp();
  const manager = {
    initialize: async () => {},
    createSession: async () => ({ drmHeaders: { token: 'secret-1' } }),
    renewSession: async () => ({ drmHeaders: { token: 'secret-2' } }),
  };
  vi.spyOn(drmFactory, 'createDRMSessionManager').mockResolvedValue(manager as unknown as DRMSessionManager);
  const heard: unknown[] = [];
  const notifyPlayerEvent = (_: unknown, name: string, ...values: unknown[]) =>
    name === PlayerEvent.BeforeParametersChanged && heard.push(values);
  boProxy.reportersBuilder = {
    reporter: { notifyPlayerEvent, findCurrentEventData() {} },
  } as unknown as RootReporterBuilder;
  player.on(PlayerEvent.BeforeParametersChanged, (record) => heard.push(record));
  await start();
  for (const session of backOffice.counted) session.notify(PlaybackSessionEvent.DRMNeedsRenewal);
  await pass(0);

  expect(native.records.flatMap(({ drmHeaders }) => drmHeaders?.token ?? [])).toEqual(['secret-1', 'secret-2']);
  expect(heard).toHaveLength(2 * native.records.length);
  expect(JSON.stringify(heard)).not.toMatch(/secret|requestHeaders/);
});

it('tells reporters when a preview is opened to be watched', async () => {
  const { player, start } = setUp();
  const heard: unknown[] = [];
  const notifyPlayerEvent = (getState: () => ReportedPlaybackState | undefined, name: string) =>
    heard.push([name, getState()?.isPreview]);
  boProxy.reportersBuilder = {
    reporter: { notifyPlayerEvent, findCurrentEventData() {} },
  } as unknown as RootReporterBuilder;
  await start({}, PlayerViews.HeroBanner);
  await player.switchPlayerView(Fullscreen);
  expect(heard[0]).toEqual([PlayerEvent.Initialize, true]);
  expect(heard).toContainEqual([PlayerEvent.PlayerViewSwitched, false]);
});

it('asks again for a licence record after a fault that may pass, but not after a refusal or the stop', async () => {
  const { player, native, backOffice, start } = setUp();
  const renewSession = vi.fn(async () => ({ drmHeaders: { token: 'renewed' } }));
  const manager = { initialize: async () => {}, createSession: async () => ({}), renewSession };
  vi.spyOn(drmFactory, 'createDRMSessionManager').mockResolvedValue(manager as unknown as DRMSessionManager);
  const askForRenewal = () => {
    for (const session of backOffice.counted) session.notify(PlaybackSessionEvent.DRMNeedsRenewal);
  };
  await start();
  const serverFault = new MWError(MWErrorType.PlaybackSessionError).setUnderlyingError(new BadStatusError(500));
  renewSession.mockRejectedValueOnce(new MWError(MWErrorType.HttpTimeout)).mockRejectedValueOnce(serverFault);
  askForRenewal();
  await pass(120_000);
  expect([renewSession.mock.calls.length, native.records.at(-1)?.drmHeaders]).toEqual([3, { token: 'renewed' }]);

  renewSession.mockRejectedValueOnce(new MWError(MWErrorType.PlaybackLocationForbidden));
  askForRenewal();
  await pass(60_000);
  expect(renewSession).toHaveBeenCalledTimes(4);

  renewSession.mockRejectedValue(new MWError(MWErrorType.HttpTimeout));
  askForRenewal();
  await pass(0);
  await player.stop();
  await pass(60_000);
  expect(renewSession).toHaveBeenCalledTimes(5);
});

it('sums up the skips that come during one, sends the rest of a change at once, and settles all after the last', async () => {
  const { player, native, start } = setUp();
  await start();
  native.records.length = 0;
  native.onRecord = () => delay(100);
  const startMs = Date.now();
  const skips = [10, 10, 10].map((skip) => player.changeParameters({ skip }).then(() => Date.now() - startMs));
  void player.changeParameters({ skip: 5, playRate: 0 });
  await pass(200);
  expect(await Promise.all(skips)).toEqual([200, 200, 200]);
  const changes = native.records.filter((record) => !record.trickPlayLimitations);
  expect(changes.map(({ skip, playRate }) => skip ?? `rate ${playRate}`)).toEqual([10, 'rate 0', 25]);
});

it('tells only what a change has changed, and how the stream goes on after a rewind', async () => {
  const { player, controller, start } = setUp();
  const changes: unknown[] = [];
  player.on(PlayerEvent.ParametersChanged, (change) => void changes.push(change));
  await start();
  for (const change of [{ playRate: 0 }, { position: 100 }, { skip: 10 }]) {
    await player.changeParameters(change);
    await pass(0);
  }
  expect(changes.splice(0)).toEqual([{ playRate: 0 }, { position: 100 }, { position: 110 }]);
  await player.startRewind(RewindDirection.FastForward);
  await pass(0);
  await controller.position.rewinder.stop();
  await pass(0);
  expect(changes).toEqual([{ position: 120 }, { position: 120, playRate: 0 }]);
});

it('lets nothing reach the device after its stop, which it reports', async () => {
  const { player, native, controller, start } = setUp();
  await start();
  const onStopped = vi.fn();
  player.on(PlayerEvent.Stopped, onStopped);
  await player.stop();
  await controller.changeParameters({ playRate: 0 });
  expect([native.records.at(-1)?.stop, onStopped.mock.calls.length]).toEqual([true, 1]);
});

it('restarts with a new session when the former has expired', async () => {
  const { player, native, backOffice, start } = setUp();
  await start();
  for (const session of backOffice.counted) {
    session.notify(PlaybackSessionEvent.SessionError, new MWError(MWErrorType.PlaybackSessionExpired));
  }
  await pass(100);
  vi.mocked(PlaybackEngine.prototype.createController).mockRestore();
  await Promise.all([player.restart(), pass(100)]);
  expect([native.url, backOffice.countedIds]).toEqual(['film', ['film']]);
});

it('does not rewind before the stream has told its extent', async () => {
  const { player, native, start } = setUp();
  native.contentOf = () => ({ durationS: 3600, startMs: 1000 });
  await start({ position: 900 });
  await player.startRewind(RewindDirection.FastForward);
  await pass(1000);
  expect(native.position).toBeCloseTo(900, 0);
});

it('keeps back what parental control blocks, whatever is sent, and leaves the viewer their mute', async () => {
  const { player, controller, start, output } = setUp();
  await start();
  await controller.output.setBlocked(true);
  await controller.show();
  expect([output(), player.isAudioMuted()]).toEqual([[true, true], false]);
  await player.setAudioMuted(true);
  await controller.output.setBlocked(false);
  expect(output()).toEqual([false, true]);
});

it("chooses the profile's languages, and keeps the viewer's own choice when the lists change", async () => {
  const { player, native, start } = setUp({ profile: { audioLanguage: 'he', subtitleLanguage: 'he' } });
  const languages = () => [native.audioTrack?.language, native.subtitleTrack?.language];
  await start();
  expect(languages()).toEqual(['he', 'he']);

  const english = ({ language }: { language: string }) => language === 'en';
  for (const track of player.getAudioLanguages().tracks.filter(english))
    await player.setCurrentAudioLanguageTrack(track);
  for (const track of player.getSubtitleLanguages().tracks.filter(english)) await player.setCurrentSubtitleTrack(track);
  native.subtitleTrack = undefined;
  const tracks = ['he', '', 'en'].map((language) => ({ id: `new-${language}`, language, codec: '', type: '' }));
  native.report('subtitlesChanged', { subtitleLanguageList: { tracks, currentTrack: -1 } });
  expect(languages()).toEqual(['en', 'en']);
});

describe('with an advertisement of a minute that cannot be skipped', () => {
  async function play(adStart: string, position: number) {
    const stage = setUp();
    stage.serveAds([{ timeOffset: adStart, duration: '00:01:00' }]);
    await stage.start();
    stage.native.stream?.change({ playerType: PlayerType.MAIN, position });
    await pass(0);
    return stage;
  }

  it.each([
    ['a seek across it', 100, { position: 900 }, 600],
    ['a skip across it', 100, { skip: 800 }, 600],
    ['a seek behind it', 700, { position: 900 }, 960],
    ['a seek back across it', 700, { position: 100 }, 100],
    ['a skip back across it', 700, { skip: -200 }, 500],
  ])('ends %s in the right place', async (_, from, change, expected) => {
    const { player, native } = await play('00:10:00', from);
    await player.changeParameters(change);
    expect(native.position).toBeCloseTo(expected);
  });

  it('ends skips at it that follow each other faster than the device reports', async () => {
    const { player, native } = await play('00:10:00', 550);
    await Promise.all([30, 30, 30].map((skip) => player.changeParameters({ skip })));
    expect(native.position).toBeCloseTo(600);
  });

  it('ends a fast forward at it', async () => {
    const { player, native } = await play('00:10:00', 585);
    await player.startRewind(RewindDirection.FastForward);
    await pass(1000);
    expect([player.isRewinding(), native.position]).toEqual([false, 600]);
  });

  it('ends a fast forward and a skip during it', async () => {
    const { player, native } = await play('00:10:00', 580);
    await player.startRewind(RewindDirection.FastForward);
    await player.changeParameters({ skip: 90 });
    expect(native.position).toBeCloseTo(600);
    await pass(1000);
    expect([player.isRewinding(), native.position]).toEqual([false, 600]);
  });

  it('counts within it, allows nothing, undoes a pause, and bookmarks the place of the break', async () => {
    const { player, native } = await play('00:10:00', 620.5);
    expect(player.getParameters()).toMatchObject({ beginPosition: 0, endPosition: 60, duration: 60, position: 20 });
    expect(player.getPlaybackLimitations()).toMatchObject({ allowRestart: false, adBreak: { numberOfAds: 1 } });
    expect(player.getBookmarkPosition()).toBe(600);
    await player.changeParameters({ playRate: 0 });
    await pass(1000);
    expect(native.playRate).toBe(1);
  });

  it.each([
    ['back within the programme', 100, 1900],
    ['back into the programme before', -100, 1700],
    ['forward to the advertisement', 1000, 2600],
  ])('seeks %s after the stream has run into the next', async (_, position, expected) => {
    const { player, native, controller } = await play('00:43:20', 2000);
    controller.follow(1800);
    expect(player.getParameters().position).toBe(200);
    await player.changeParameters({ position });
    expect(native.position).toBe(expected);
  });
});
