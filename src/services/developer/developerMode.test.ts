/*
 * Tests the switches of developer mode by what they bring about: the log level, the player's
 * level, the entries of the overlay and what is left in storage. `prepare` sets up a platform with
 * fake services and only then imports the modules under test, so a test that needs another build
 * setting makes it before the call. The last group reads the captured log to check the times that
 * `Profiler` writes and the milestones of a start-up.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { EventEmitter } from '../../core/EventEmitter';
import { MWErrorType } from '../../core/errorTypes';
import { defaultLogLevel, LogLevel } from '../../core/log';
import { BuildPlatform } from '../../platform/buildPlatform';
import type { PlayersManager } from '../../playback/PlayersManager';
import { PlayerLogLevel } from '../../playback/playerEvents';
import type { FakeServices } from '../../testing/onDevice';
import { onDevice } from '../../testing/onDevice';
import { DeveloperModeEvent } from './developerModeEvents';

async function prepare(platform = BuildPlatform.Web, services: FakeServices = {}) {
  const { storage, bindFakeMiddleware, captureLog } = await onDevice(platform, services);
  const logged = captureLog();
  let level = PlayerLogLevel.Warn;
  // Stands in for the players and keeps only the last level they were given, which `effects` then
  // reads.
  const players: Partial<PlayersManager> = {
    setLogLevel(newLevel) {
      level = newLevel;
    },
  };
  bindFakeMiddleware({ players });
  const { Log } = await import('../../core/log');
  const { developerInfo } = await import('../system/developerInfo');
  const { developerMode } = await import('./developerMode');
  // Loads the work ahead, so that the tests can call its methods directly.
  const work = await developerMode.work.get();
  const onChange = vi.fn();
  developerMode.on(DeveloperModeEvent.Change, onChange);
  // A function, because the values have to be read anew after each step of a test.
  const effects = () => ({
    log: Log.level(),
    player: level,
    overlay: developerInfo.getEntries().map(({ key, body }) => `${key}=${body}`),
  });
  return { developerMode, work, storage, onChange, effects, logged, bindFakeMiddleware };
}

afterEach(() => void vi.useRealTimers());

describe('developer mode', () => {
  it('comes back after a restart, and takes the other switches with it when it goes', async () => {
    const { developerMode, work, storage, onChange, effects } = await prepare();
    // These are the names in storage, which differ from the names of the switches:
    // `developerModeOn` stands for `enabled`.
    for (const key of ['developerModeOn', 'playerVerboseLoggingOn', 'profilersEnabled']) storage.items.set(key, 'true');
    await developerMode.init();
    expect(effects()).toEqual({ log: LogLevel.DEBUG, player: 'debug', overlay: ['playerVerboseLoggingOn=true'] });

    await work.set('enabled', false);

    expect(effects()).toEqual({ log: defaultLogLevel, player: 'warn', overlay: [] });
    // The switches are stored as 'false' and not merely left out: a missing value would give way
    // to the default of the build when they are next loaded.
    expect([...storage.items.values()]).toEqual(['false', 'false', 'false']);
    // The listener was there before `init`, so the count covers the loading as well as the
    // switching off.
    expect(onChange).toHaveBeenCalledTimes(3);
  });

  it('ends with the sign-in, and takes the log of the viewer with it', async () => {
    const remove = vi.fn();
    const loadLogFiles = async () => ({ getLogPaths: async () => ['log.txt'], remove, setLimitPerLogEnabled() {} });
    const { developerMode, work } = await prepare(BuildPlatform.Web, { loadLogFiles: loadLogFiles as never });
    await work.set('enabled', true);
    // Takes both steps in turn: the switch goes off through the work, then the log files are
    // removed.
    await developerMode.endWithSignIn();
    expect(developerMode.isOn('enabled')).toBe(false);
    expect(remove).toHaveBeenCalledWith(['log.txt']);
  });

  it('works on without storage, and keeps the level that the build gave the player', async () => {
    // Comes before `prepare`, since the default level is a constant that is settled when its
    // module loads.
    vi.stubEnv('VITE_PLAYER_LOG_LEVEL', PlayerLogLevel.Debug);
    const { developerMode, work, storage, logged } = await prepare();
    // A failed read counts as no stored value, so `init` goes on and the build decides about the
    // player's switch.
    vi.spyOn(storage, 'getItem').mockRejectedValue(new Error());
    vi.spyOn(storage, 'setItem').mockRejectedValue(new Error());
    await developerMode.init();
    await work.set('profilersEnabled', true);

    // A set keeps the order of insertion: first the switch that `init` took from the build, then
    // the one set by hand, which stays on although it could not be saved.
    expect([...developerMode.switches]).toEqual(['playerVerboseLoggingEnabled', 'profilersEnabled']);
    expect(logged()).toContain('Failed to save profilersEnabled into storage - got error');
  });

  describe("switched on in an Apple device's settings", () => {
    const appSettings = {
      shouldClearCacheOnStart: async () => false,
      shouldEnableDeveloperModeOnStart: async () => true,
    };
    // Both tests share this object. The second makes `start` reject, so it follows the one that
    // needs the address.
    const logsShare = { start: vi.fn(async () => ({ ipv4Address: 'box' })), stop: vi.fn() };

    it('lasts for one run, and serves the logs no longer than it lasts', async () => {
      const { developerMode, work, storage, effects } = await prepare(BuildPlatform.TVOS, { appSettings, logsShare });
      // Storage is empty here, yet `init` does not return early, because on Apple devices the work
      // is started even with no switch on.
      await developerMode.init();
      expect(effects().overlay).toEqual(['LogSharingServer=box:32500/logs']);
      // Nothing was written, so the next start finds no stored switch and depends on the device's
      // settings again.
      expect(storage.items.size).toBe(0);

      await work.set('enabled', false);
      expect(logsShare.stop).toHaveBeenCalledOnce();
    });

    it('shows why the logs are not served', async () => {
      const { developerMode, effects } = await prepare(BuildPlatform.TVOS, { appSettings, logsShare });
      logsShare.start.mockRejectedValue(new Error('port in use'));
      // The failure to serve the logs does not make `init` reject. It ends up as text in the
      // overlay.
      await developerMode.init();
      expect(effects().overlay).toEqual(['LogSharingServer=error: Error: port in use']);
    });
  });

  // Script profiling is not among the stored switches, and only its own call with `false` stops it
  // and saves the result.
  it('leaves the script profiler running when it is switched off', async () => {
    const profiler = { start: async () => {}, stopAndSave: vi.fn() };
    const { work, effects } = await prepare(BuildPlatform.Android, {
      scriptEngine: { loadProfiler: async () => profiler },
    });
    await work.set('enabled', true);
    await work.setJSProfilingEnabled(true);
    expect(effects().overlay).toEqual(['ProfilingJs=true']);
    await work.set('enabled', false);
    expect(profiler.stopAndSave).not.toHaveBeenCalled();
    await work.setJSProfilingEnabled(false);
    expect(profiler.stopAndSave).toHaveBeenCalledOnce();
  });

  it('does not claim to profile the scripts where the engine has no profiler', async () => {
    const { work } = await prepare();
    await expect(work.setJSProfilingEnabled(true)).rejects.toMatchObject({ type: MWErrorType.NotSupported });
    // The flag must not be set before the engine's profiler has been found, or it would stay on
    // after the rejection.
    expect(work.jsProfilingEnabled).toBe(false);
  });
});

describe('the profiler', () => {
  it('logs the times since the scripts began, since its start and since the entry before', async () => {
    const { work, logged } = await prepare();
    // Only `Date` is faked, so real timers go on working. It has to happen before the import,
    // because `Profiler` takes its reference time while loading, here 0.
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    const { Profiler } = await import('./Profiler');
    // Has no effect while the profiler is off, which is why the entry at 5 finds no profile.
    Profiler.start('run');
    await work.set('profilersEnabled', true);
    // `setSystemTime` answers `vi`, which is truthy, so the expression sets the clock and yields
    // `Profiler`.
    const at = (ms: number) => vi.setSystemTime(ms) && Profiler;

    at(5).entry('run', 'early');
    at(10).start('run');
    at(30).entry('run', 'first');
    at(70).entry('run', 'second');
    at(80).start('run');
    at(81).entry('run', 'anew');

    // The entry at 70 reads 70 since the reference, 70 - 10 = 60 since the start and 70 - 30 = 40
    // since the entry before. The first entry after a start has no third number, and starting anew
    // at 80 drops the earlier entries, so 81 gives just 1.
    expect(logged().split(/ ?\(Profiler\) /)).toEqual([
      '',
      'end: no such profile run early 5',
      'start run 10',
      'run first 30 20',
      'run second 70 60 40',
      'start run 80',
      'run anew 81 1',
    ]);
  });

  it('notes a milestone of the start once, also when it was switched on only meanwhile', async () => {
    const { work, logged, bindFakeMiddleware } = await prepare();
    // One emitter plays all the sources, so an event reaches its listener whichever source that
    // was registered with.
    const events = new EventEmitter<Record<string, []>>();
    const source = { once: events.once.bind(events) } as never;
    bindFakeMiddleware({
      once: events.once.bind(events),
      bo: source,
      cms: source,
      customer: source,
      userAgreement: source,
    });
    // Called while the profiler is off: no profile is started, but the listeners are registered
    // all the same.
    (await import('./initializeProfiler')).initializeProfiler();
    await work.set('profilersEnabled', true);

    events.notify(BackOfficeEvent.ZvffProfileSet);
    events.notify(BackOfficeEvent.ZvffProfileSet);

    // The pattern also fits the line that reports a missing profile, which is the one written
    // here, since the start came too early to count.
    expect(logged().match(/MW\/Initialize zvffProfileSet/g)).toHaveLength(1);
  });
});
