import { afterEach, describe, expect, it, vi } from 'vitest';
import type { Configuration } from '../../app/config/Configuration';
import type { RootReporter } from '../../backoffice/core/RootReporter';
import { AppRoutes } from '../../core/AppRoutes';
import { EventEmitter } from '../../core/EventEmitter';
import { MWErrorType } from '../../core/errorTypes';
import type { MWModulesEmitterEvents } from '../../core/mwEvents';
import { MWModulesEmitterEvent } from '../../core/mwEvents';
import { BuildPlatform } from '../../platform/buildPlatform';
import { fakeDevice } from '../../platform/fake/fakePlatform';
import { scriptedSystem } from '../../platform/fake/scriptedSystem';
import type { NativeSystem } from '../../platform/nativeSystem';
import type { FakeServices } from '../../testing/onDevice';
import { onDevice } from '../../testing/onDevice';
import { FirstBootAction } from './FirstBootAction';
import { NativeNotificationEvent } from './systemEvents';

interface Scene {
  readonly answers?: Partial<NativeSystem>;
  readonly services?: FakeServices;
  readonly configuration?: Partial<Configuration>;
}

async function systemOn(platform: BuildPlatform, { answers, services, configuration }: Scene = {}) {
  const native = scriptedSystem(answers);
  const { storage, bindFakeMiddleware } = await onDevice(platform, { system: native, ...services });
  const { boProxy } = await import('../../backoffice/core/boProxy');
  const notifyUIEvent = vi.fn();
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue({ notifyUIEvent } as Partial<RootReporter> as RootReporter);
  const { System } = await import('./System');
  const modulesEmitter = new EventEmitter<MWModulesEmitterEvents>();
  const createSystem = () => {
    const system = new System({
      nativeActionEmitter: { setNativeActionsBlocked: () => {} },
      navigationRouteMap: new Map([['tv', AppRoutes.Zapper]]),
    });
    const isLauncher = platform === BuildPlatform.AndroidLauncher;
    bindFakeMiddleware({ system, modulesEmitter, configuration: { isLauncher, ...configuration } });
    return system;
  };
  return { system: createSystem(), createSystem, events: native.events, storage, notifyUIEvent, modulesEmitter };
}

const notification = (id: string) => ({ id, icon: '', title: '', text: '', isClickable: true, isDismissable: true });

afterEach(() => void vi.useRealTimers());

describe("the device's notices", () => {
  it.each([
    [BuildPlatform.Web, []],
    [BuildPlatform.IOS, ['pipModeChangedEvent']],
    [BuildPlatform.Android, ['pipModeChangedEvent', 'keepAliveTaskStopRequest']],
    [BuildPlatform.AndroidTV, ['search']],
  ])('that %s listens to besides the common ones are %j', async (platform, expected) => {
    const { system, events } = await systemOn(platform);
    await system.initialize();
    const names = [
      'pipModeChangedEvent',
      'keepAliveTaskStopRequest',
      'search',
      'nativeNotificationsListChanged',
    ] as const;
    expect(names.filter((name) => events.hasListeners(name))).toEqual(expected);
  });

  it('are passed on once, also after a second start, and not after the teardown', async () => {
    const { system, events } = await systemOn(BuildPlatform.IOS);
    await system.initialize();
    await system.initialize();
    const seen: boolean[] = [];
    system.on(NativeNotificationEvent.PipModeChangedEvent, () => seen.push(system.pictureInPictureEnabled));

    events.notify('pipModeChangedEvent', { enabled: true });
    system.uninitialize();

    expect(seen).toEqual([true]);
    expect(events.hasListeners('pipModeChangedEvent')).toBe(false);
  });
});

describe('a launcher', () => {
  it('waits ten seconds for the device, and then follows its notifications', async () => {
    const getNativeNotifications = vi.fn(async () => ({ a: notification('a') }));
    const { system, events } = await systemOn(BuildPlatform.AndroidLauncher, { answers: { getNativeNotifications } });
    vi.useFakeTimers();
    const onReady = vi.fn();
    system.initialize().then(onReady);
    await vi.advanceTimersByTimeAsync(9_999);
    expect(onReady).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);

    expect(await system.getNativeNotifications()).toEqual([notification('a')]);
    events.notify('nativeNotificationsListChanged', { b: notification('b') });
    expect(await system.getNativeNotifications()).toEqual([notification('b')]);
    expect(getNativeNotifications).toHaveBeenCalledOnce();
  });

  it('switches a screen reader off, which would keep the arrows from it', async () => {
    const states: boolean[] = [];
    const setScreenReaderState = async (isOn: boolean) => void states.push(isOn);
    const { system, events } = await systemOn(BuildPlatform.AndroidLauncher, { answers: { setScreenReaderState } });
    vi.spyOn(system, 'waitForPlatform').mockResolvedValue();
    await system.initialize();
    for (const isOn of [false, true]) events.notify('screenReaderChanged', isOn);
    expect(states).toEqual([false]);
  });

  it.each([
    { operation: 'getNativeNotifications', mode: 'non launcher' },
    { operation: 'invokeNativeNotificationsAction', mode: 'non launcher' },
    { operation: 'dismissNativeNotification', mode: 'non launcher' },
    { operation: 'openSystemSettings', mode: 'non launcher' },
    { operation: 'setScreenReaderState', mode: 'non launcher' },
    { operation: 'closeApp', mode: 'launcher' },
    { operation: 'platformBack', mode: 'launcher' },
  ] as const)('decides on $operation, which is refused in $mode mode only', async ({ operation, mode }) => {
    const native = vi.fn();
    const call = async (isLauncher: boolean) => {
      const scene = { answers: { [operation]: native }, configuration: { isLauncher } };
      const { system } = await systemOn(BuildPlatform.AndroidTV, scene);
      const owner: object = operation in system ? system : await system.work.get();
      return (owner as Record<string, (argument?: unknown) => Promise<void>>)[operation]?.();
    };
    await expect(call(mode === 'launcher')).rejects.toMatchObject({
      type: MWErrorType.NotSupported,
      message: `System: ${operation}() can not be called in ${mode} mode`,
    });
    await call(mode !== 'launcher');
    expect(native).toHaveBeenCalledOnce();
  });

  it.each([
    { when: 'after the first boot', action: FirstBootAction.DelayedStartup },
    { when: 'after a later boot', checkFirstBoot: async () => false },
    { when: 'when the system fails', checkFirstBoot: () => Promise.reject(new Error()) },
    { when: 'without a configured action', configuration: { firstBootAction: undefined } },
    { when: 'in a plain application', configuration: { isLauncher: false } },
  ])('delays its start or not $when', async ({ checkFirstBoot = async () => true, configuration, action }) => {
    const { system } = await systemOn(BuildPlatform.AndroidLauncher, {
      answers: { checkFirstBoot },
      configuration: { firstBootAction: { DelayStartupInSeconds: 5 }, ...configuration },
    });
    expect(await system.checkFirstBoot()).toBe(action ?? FirstBootAction.None);
  });

  it('remembers seen notifications once, and forgets those that have left the device', async () => {
    const getNativeNotifications = async () => ({ a: notification('a'), b: notification('b') });
    const { system, storage } = await systemOn(BuildPlatform.AndroidLauncher, { answers: { getNativeNotifications } });
    storage.items.set('notificationsSeen', '[broken');
    expect(await system.loadStorageNotifications()).toEqual([]);

    const work = await system.work.get();
    await work.saveStorageNotifications(['gone', 'newStylingNotification', 'a']);
    await system.markNotificationsAsSeen([{ id: 'a' }, { id: 'b' }]);
    expect(await system.loadStorageNotifications()).toEqual(['newStylingNotification', 'a', 'b']);
  });

  it.each([
    ['{"old":1000}', ['opened', 'old', 'com.android.vending', 'com.google.android.videos', 'z', 'a']],
    ['{broken', ['opened', 'com.android.vending', 'com.google.android.videos', 'z', 'a', 'old']],
  ])('with the stored usage %s orders the applications by use, then by rank', async (stored, order) => {
    const installed = ['z', 'com.google.android.videos', 'a', 'old', 'opened', 'com.android.vending'];
    const { system, createSystem, storage, notifyUIEvent } = await systemOn(BuildPlatform.AndroidLauncher, {
      answers: {
        getNativeApplications: async () =>
          installed.map((packageName) => ({ packageName, label: '', icon: '', isGame: false })),
        openNativeApplication: async () => {},
      },
    });
    storage.items.set('AppsLastUsageData', stored);

    await (await system.work.get()).openNativeApplication('opened');

    const afterRestart = await (await createSystem().work.get()).getNativeApplications();
    expect(afterRestart.map(({ packageName }) => packageName)).toEqual(order);
    expect(notifyUIEvent).toHaveBeenCalledWith('externalAppOpenTry', 'opened');
  });
});

it.each([
  ['tv', AppRoutes.Zapper],
  ['unknown', undefined],
  [undefined, undefined],
])('opens the start screen %s as the route %s', async (id, route) => {
  const { system } = await systemOn(BuildPlatform.AndroidTV, { answers: { getStartScreenId: async () => id } });
  expect(await system.getStartRouteName()).toBe(route);
});

describe('the log server', () => {
  const sharing = (addresses: object) => ({ start: async () => addresses, stop: vi.fn() });
  const startServer = async () => (await import('./logSharingServer')).startLogSharingServer();

  it.each([
    [{ ipv4Address: '10.0.0.2', ipv6Address: 'fe80::1' }, '10.0.0.2:32500/logs'],
    [{ ipv6Address: 'fe80::1' }, 'fe80::1:32500/logs'],
    [{}, '127.0.0.1:32500/logs'],
  ])('with %j is at %s', async (addresses, address) => {
    await onDevice(BuildPlatform.TVOS, { logsShare: sharing(addresses) });
    expect(await startServer()).toBe(address);
  });

  it('does not go on running when its start is reported as failed', async () => {
    const logsShare = sharing({});
    const device = { ...fakeDevice, getIpAddress: () => Promise.reject(new Error('offline')) };
    await onDevice(BuildPlatform.TVOS, { logsShare, device });
    await expect(startServer()).rejects.toThrow('offline');
    expect(logsShare.stop).toHaveBeenCalled();
  });

  it('is refused in a browser', async () => {
    await onDevice(BuildPlatform.Web, { logsShare: sharing({}) });
    await expect(startServer()).rejects.toMatchObject({ type: MWErrorType.NotSupported });
  });
});

describe('the keep-alive task', () => {
  it.each([
    [BuildPlatform.Android, ['ReactNativeKeepAliveTask']],
    [BuildPlatform.AndroidTV, []],
  ])('on %s is registered as %j', async (platform, expected) => {
    const names: string[] = [];
    await onDevice(platform, { headlessTasks: { register: (name) => names.push(name) } });
    (await import('./keepAliveTask')).registerHeadlessTasks();
    expect(names).toEqual(expected);
  });

  it('is shared by its starts, and ends on request also after the services were replaced', async () => {
    const { system, createSystem, events, modulesEmitter } = await systemOn(BuildPlatform.Android);
    const { runReactNativeKeepAliveTask: run } = await import('./runReactNativeKeepAliveTask');
    await system.initialize();
    const task = run();
    expect(run()).toBe(task);

    system.uninitialize();
    await createSystem().initialize();
    modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized);
    events.notify('keepAliveTaskStopRequest');
    await task;

    expect(modulesEmitter.hasListeners(MWModulesEmitterEvent.Reinitialized)).toBe(false);
    expect(run()).not.toBe(task);
  });
});
