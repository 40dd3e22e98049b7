/*
 * Plays addresses through the factory on a simulated web device and checks which address comes
 * back and what the library was told. Each test calls setUp for its own library, scripted HTTP and
 * settings; the returned open() picks a manager and asks it for a session in one go. NotingLibrary
 * turns calls into short texts, so a test can compare a whole playback with one ordered list.
 */
import { afterEach, expect, it, vi } from 'vitest';
import type { Configuration } from '../../app/config/Configuration';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { MediaType } from '../../model/media/mediaTypes';
import { BuildPlatform } from '../../platform/buildPlatform';
import type { CdnLibrary, GenericPlayerApi, NanoCDNReceiver, PlayerObserver } from '../../platform/cdnLibrary';
import { ScriptedHttp, textResponse } from '../../platform/fake/ScriptedHttp';
import { failure } from '../../testing/failure';
import { onDevice } from '../../testing/onDevice';
import { PlayerEvent } from '../playerEvents';

// Runs also after a failed test, so the fake clock can't leak into the next one.
afterEach(() => void vi.useRealTimers());

/** Notes all that it is told. */
class NotingLibrary implements CdnLibrary {
  readonly notes: string[] = [];
  url = 'from library';
  player?: GenericPlayerApi;
  receiver?: NanoCDNReceiver;

  init = this.note('init');
  setUUID() {}
  setLogLevel() {}

  registerNanoCDNReceiver(receiver: NanoCDNReceiver) {
    this.receiver = receiver;
  }

  createStreamingSession() {
    const attachPlayer = (player: GenericPlayerApi) => {
      this.player = player;
      // Whatever method is called on the observer is noted under its own name, so no list of them
      // is needed here.
      player.observer = new Proxy({} as PlayerObserver, { get: (_, name) => this.note(String(name)) });
    };
    return { attachPlayer, getURL: async () => ({ url: this.url }), stopStreamingSession: this.note('stop') };
  }

  private note(name: string) {
    // The template joins the arguments with commas and leaves undefined or empty ones blank: two
    // blanks and a '*' are noted as init(,,*).
    return (...values: unknown[]) => void this.notes.push(`${name}(${values})`);
  }
}

async function setUp(settings: Partial<Configuration> = {}, hasLibrary = true) {
  const [library, http] = [new NotingLibrary(), new ScriptedHttp()];
  const cdnLibrary = hasLibrary ? library : undefined;
  const { bindFakeMiddleware } = await onDevice(BuildPlatform.Web, { http, cdnLibrary });
  // The spread below is shallow: a test that passes playbackCdnURL replaces the whole object. The
  // empty default path lets every http address through.
  const defaults = { BPKEnabled: true, playbackCdnURL: { protocol: '', path: '' }, httpRequestTimeout: 1000 };
  bindFakeMiddleware({ configuration: { ...defaults, ...settings } });
  const { CDNSessionManagerFactory } = await import('./CDNSessionManagerFactory');
  async function open(url = 'https://cdn/a', type = MediaType.Title) {
    return (await CDNSessionManagerFactory.getCDNSessionManager({ getType: () => type }, { url })).createSession(url);
  }
  return { library, http, open };
}

it.each([
  { url: 'https://cdn/a', protocol: 'https', isServed: true },
  { url: 'http://cdn/a', protocol: 'https', isServed: false },
  { url: 'http://cdn/a', protocol: '', isServed: true },
  { url: 'http://other/cdn', protocol: '', isServed: false },
  { url: 'download://cdn', protocol: '', isServed: false },
  { url: 'https://cdn/a', protocol: '', type: MediaType.Audio, isServed: false },
])('asks the library for $url under protocol "$protocol": $isServed', async ({ url, protocol, type, isServed }) => {
  // With path 'cdn', the host 'other' fails although 'cdn' follows it, as the path must come right
  // after the protocol. The download address fails the http check before the path is looked at. A
  // row without a type falls back to MediaType.Title in open().
  const { open } = await setUp({ playbackCdnURL: { protocol, path: 'cdn' } });
  expect((await open(url, type)).url).toBe(isServed ? 'from library' : url);
});

it.each([false, true])('plays the address as it is without a library (nanoCDN: %s)', async (nanoCDNEnabled) => {
  const { open } = await setUp({ nanoCDNEnabled }, false);
  expect((await open()).url).toBe('https://cdn/a');
});

it('lets the router win, and takes the last address without reading the stream', async () => {
  const { open, http } = await setUp({ GRREnabled: true });
  const cancel = vi.fn(async () => {});
  const endless = {
    ...textResponse(''),
    url: 'https://edge/a',
    body: { cancel },
    // Never settles, so reading the body would hang the test.
    text: () => new Promise<never>(() => {}),
  };
  // One answer for each open() below: the redirected address, then 404, then 503.
  http.on('cdn', endless, textResponse('', 404), textResponse('', 503));
  expect((await open()).url).toBe('https://edge/a');
  expect(cancel).toHaveBeenCalled();
  await expect(open()).rejects.toMatchObject(failure('PlaybackSourceMissing'));
  await expect(open()).rejects.toMatchObject(failure('PlaybackSourceError'));
});

it('tells the library how a playback goes, and with which error it ended', async () => {
  const { open, library } = await setUp();
  const session = await open();
  session.handlePlayerEvent(PlayerEvent.Ready);
  session.handlePlayerEvent(PlayerEvent.Ready);
  session.handlePlayerEvent(PlayerEvent.BitrateChanged, { bitrate: 2_500_000 });
  session.handlePlayerEvent(PlayerEvent.BeforeParametersChanged, { playRate: 0, contentType: 'VOD' });
  session.handlePlayerEvent(PlayerEvent.Seek, { positionBeforeSeek: 1, position: 20 });
  session.handlePlayerEvent(PlayerEvent.Buffering);
  // Still paused by the play rate of 0 above, hence notifyStallEnd(false).
  session.handlePlayerEvent(PlayerEvent.Buffered);
  session.handlePlayerEvent(PlayerEvent.PositionChanged, { beginPosition: 10, position: 20, endPosition: 70 });
  expect([library.player?.getCurrentPosition(), library.player?.getTotalDuration()]).toEqual([20_000, 60_000]);
  // Without a play rate only the content type changes, so neither a pause nor a resume is noted.
  session.handlePlayerEvent(PlayerEvent.BeforeParametersChanged, { contentType: 'LIVE' });
  expect(library.player?.getTotalDuration()).toBe(0);
  session.handlePlayerEvent(PlayerEvent.Error, new MWError(MWErrorType.DrmLicenseServerGeoblocking));
  await session.terminate();
  // Comes after the end, so the list has no second notifyStallStart().
  session.handlePlayerEvent(PlayerEvent.Buffering);
  expect(library.notes).toEqual([
    'init(,,*)',
    'notifyFirstImage()',
    'notifyLayerSwitch(2500)',
    'notifyPause()',
    'notifySeek(1000,20000)',
    'notifyStallStart()',
    'notifyStallEnd(false)',
    'stop(BPAccessRightError)',
  ]);
});

it('fails, and leaves no session open, when the library names no address', async () => {
  const { open, library } = await setUp();
  await open();
  library.url = '';
  await expect(open()).rejects.toMatchObject(failure('BPKNoUrl'));
  // One stop for two playbacks: only the failed one is closed, and without an error code.
  expect(library.notes).toEqual(['init(,,*)', 'stop()']);
});

it.each([
  { isFound: true, waitMs: 2000 },
  { isFound: false, waitMs: 10_000 },
])('waits $waitMs ms for a cache in the home network, and only once', async ({ isFound, waitMs }) => {
  const { open, library } = await setUp({ nanoCDNEnabled: true, nanoCDNHost: 'home', bpkDomainNames: 'cdn' });
  vi.useFakeTimers({ now: 0 });
  if (isFound) setTimeout(() => library.receiver?.onNanoCDNFound('cache', {}), 2000);
  // The second open() starts when the first is done and must add no wait of its own.
  const openedAt = open().then(() => open().then(Date.now));
  await vi.runAllTimersAsync();
  // The last clock reading shows that no deadline is left running: with the 10 000 ms timer still
  // pending, running all timers would move the clock from 2000 on to 10 000.
  expect([await openedAt, Date.now(), library.notes]).toEqual([waitMs, waitMs, ['init(,home,cdn)']]);
});
