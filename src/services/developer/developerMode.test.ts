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

async function prepare(platform = BuildPlatform.Web, services: FakeServices = {}, playerLevel = PlayerLogLevel.Warn) {
  const { storage, bindFakeMiddleware, captureLog } = await onDevice(platform, services);
  const logged = captureLog();
  let level = playerLevel;
  const players: Partial<PlayersManager> = {
    getLogLevel: () => level,
    setLogLevel(newLevel) {
      level = newLevel;
    },
  };
  const system = {
    startLogSharingServer: vi.fn(async () => 'box:32500/logs'),
    stopLogSharingServer: vi.fn(async () => {}),
  };
  bindFakeMiddleware({ players, system });
  const { Log } = await import('../../core/log');
  const { developerInfo } = await import('../system/developerInfo');
  const { developerMode } = await import('./developerMode');
  const onChange = vi.fn();
  developerMode.on(DeveloperModeEvent.Change, onChange);
  const effects = () => ({
    log: Log.level(),
    player: level,
    overlay: developerInfo.getEntries().map(({ key, body }) => `${key}=${body}`),
  });
  return { developerMode, storage, system, onChange, effects, logged, bindFakeMiddleware };
}

afterEach(() => void vi.useRealTimers());

describe('developer mode', () => {
  it('comes back after a restart, and takes the other switches with it when it goes', async () => {
    const { developerMode, storage, onChange, effects } = await prepare();
    for (const key of ['developerModeOn', 'playerVerboseLoggingOn', 'profilersEnabled']) storage.items.set(key, 'true');
    await developerMode.init();
    expect(effects()).toEqual({ log: LogLevel.DEBUG, player: 'debug', overlay: ['playerVerboseLoggingOn=true'] });

    await developerMode.setEnabled(false);

    expect(effects()).toEqual({ log: defaultLogLevel, player: 'warn', overlay: [] });
    expect([...storage.items.values()]).toEqual(['false', 'false', 'false']);
    expect(onChange).toHaveBeenCalledTimes(3);
  });

  it('works on without storage, and keeps the level that the build gave the player', async () => {
    const { developerMode, storage, logged } = await prepare(BuildPlatform.Web, {}, PlayerLogLevel.Debug);
    vi.spyOn(storage, 'getItem').mockRejectedValue(new Error());
    vi.spyOn(storage, 'setItem').mockRejectedValue(new Error());
    await developerMode.init();
    await developerMode.setProfilersEnabled(true);

    expect(developerMode).toMatchObject({ enabled: false, playerVerboseLoggingEnabled: true, profilersEnabled: true });
    expect(logged()).toContain('Failed to save profilersEnabled into storage - got error');
  });

  describe("switched on in an Apple device's settings", () => {
    const appSettings = {
      shouldClearCacheOnStart: async () => false,
      shouldEnableDeveloperModeOnStart: async () => true,
    };

    it('lasts for one run, and serves the logs no longer than it lasts', async () => {
      const { developerMode, storage, system, effects } = await prepare(BuildPlatform.TVOS, { appSettings });
      await developerMode.init();
      expect(effects().overlay).toEqual(['LogSharingServer=box:32500/logs']);
      expect(storage.items.size).toBe(0);

      await developerMode.setEnabled(false);
      expect(system.stopLogSharingServer).toHaveBeenCalledOnce();
    });

    it('shows why the logs are not served', async () => {
      const { developerMode, system, effects } = await prepare(BuildPlatform.TVOS, { appSettings });
      system.startLogSharingServer.mockRejectedValue(new Error('port in use'));
      await developerMode.init();
      expect(effects().overlay).toEqual(['LogSharingServer=error: Error: port in use']);
    });
  });

  it('leaves the script profiler running when it is switched off', async () => {
    const profiler = { start: async () => {}, stopAndSave: vi.fn() };
    const { developerMode, effects } = await prepare(BuildPlatform.Android, { scriptEngine: { profiler } });
    await developerMode.setEnabled(true);
    await developerMode.setJSProfilingEnabled(true);
    expect(effects().overlay).toEqual(['ProfilingJs=true']);
    await developerMode.setEnabled(false);
    expect(profiler.stopAndSave).not.toHaveBeenCalled();
    await developerMode.setJSProfilingEnabled(false);
    expect(profiler.stopAndSave).toHaveBeenCalledOnce();
  });

  it('does not claim to profile the scripts where the engine has no profiler', async () => {
    const { developerMode } = await prepare();
    await expect(developerMode.setJSProfilingEnabled(true)).rejects.toMatchObject({ type: MWErrorType.NotSupported });
    expect(developerMode.jsProfilingEnabled).toBe(false);
  });
});

describe('the profiler', () => {
  it('logs the times since the scripts began, since its start and since the entry before', async () => {
    const { developerMode, logged } = await prepare();
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    const { Profiler } = await import('./Profiler');
    Profiler.start('run');
    await developerMode.setProfilersEnabled(true);
    const at = (ms: number) => vi.setSystemTime(ms) && Profiler;

    at(5).entry('run', 'early');
    at(10).start('run');
    at(30).entry('run', 'first');
    at(70).entry('run', 'second');
    at(80).start('run');
    at(81).entry('run', 'anew');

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
    const { developerMode, logged, bindFakeMiddleware } = await prepare();
    const events = new EventEmitter<Record<string, []>>();
    const source = { once: events.once.bind(events) } as never;
    bindFakeMiddleware({
      once: events.once.bind(events),
      bo: source,
      cms: source,
      customer: source,
      userAgreement: source,
    });
    (await import('./initializeProfiler')).initializeProfiler();
    await developerMode.setProfilersEnabled(true);

    events.notify(BackOfficeEvent.ZvffProfileSet);
    events.notify(BackOfficeEvent.ZvffProfileSet);

    expect(logged().match(/MW\/Initialize zvffProfileSet/g)).toHaveLength(1);
  });
});
