/*
 * Drives the real middleware from its start through a sign-in to its teardown, over a fake
 * platform, scripted HTTP answers and a back office that answers from a table. Before each test
 * the platform is bound and a new middleware is created. `start` then initializes it and collects
 * the outcomes a shell would hear, and `signIn` logs in and lets the chain after it run out on the
 * fake clock. Most checks compare that list of outcomes, the state of the initialization mutex and
 * the customer's id. A successful start leaves the mutex locked until a sign-in has ended somehow,
 * so the order start, sign-in, teardown matters throughout.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { BackOfficeAdapter } from '../backoffice/core/BackOfficeAdapter';
import { BaseAdapter } from '../backoffice/core/BaseAdapter';
import { BOFactory } from '../backoffice/core/BOFactory';
import { BackOfficeEvent, BODependantFeatures } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { locationService } from '../backoffice/core/location/locationService';
import { RedirectedSSO } from '../backoffice/core/sso/RedirectedSSO';
import { createDelegatedPromise } from '../core/delegatedPromise';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { loadAllLaterCode } from '../core/loadCode';
import { mw } from '../core/mw';
import { MWEvent, MWModulesEmitterEvent } from '../core/mwEvents';
import { SECOND_MS } from '../core/time';
import type { CustomerData } from '../model/account/customer';
import { PinState, ProfileType } from '../model/account/profile';
import { PCPolicy } from '../model/parental/PCPolicy';
import { DeviceManager } from '../platform/DeviceManager';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { jsonResponse, textResponse } from '../platform/fake/ScriptedHttp';
import { NetworkType } from '../platform/network';
import { NetworkConnectionEvent } from '../platform/platformEvents';
import { AsyncStorageKey } from '../platform/storageKeys';
import { loadPlayers } from '../playback/loadPlayers';
import { CustomerEvent } from '../services/customer/customerEvents';
import { SubscriptionEvent } from '../services/subscriptions/subscriptionEvents';
import { userSubscriptionOf } from '../testing/commerceRecords';
import { passwordCredentials, scriptSignIn, signInEnvironment } from '../testing/scriptedSignIn';
import { Configuration } from './config/Configuration';
import { createMiddleware } from './createMiddleware';

const PROFILE = { id: 'p1', name: 'Ada', type: ProfileType.Main, pinState: PinState.ProfilePinNotRequired };
/**
 * The main profile is also the only entry of the list and needs no PIN, so a plain sign-in gets
 * through without a question to the viewer.
 */
const CUSTOMER: CustomerData = { id: 'c1', stylingName: 'gold', profiles: [PROFILE], mainProfile: PROFILE };

/**
 * Laid over a `BaseAdapter`, so an operation that is absent here keeps the base behaviour. With
 * null for the notifications manager, the middleware skips starting and stopping it.
 */
const ANSWERS = {
  createConfiguration: () => new Configuration(),
  isFeatureSupported: (feature: BODependantFeatures) => feature === BODependantFeatures.Subscriptions,
  generateCpeId: () => 'cpe',
  getPlaybackSessionManager: () => undefined,
  getNotificationsManager: () => null,
  setParameters: async () => {},
  getCustomer: async () => CUSTOMER,
  getDevices: async () => [],
  registerDevice: async () => {},
  getEntitledProducts: async () => [],
  getChannels: async () => [],
};

/**
 * The keys are held to real adapter operations, while the loose result lets a test answer with
 * something broken or never settled.
 */
type Operations = Partial<Record<keyof BackOfficeAdapter, () => unknown>>;

/**
 * The rejection is made at the call, not when the table is built, so no promise fails before
 * somebody can handle it.
 */
const failing = (type: MWErrorType) => () => Promise.reject(new MWError(type));
/**
 * Five seconds of fake time also outlast the 1.5 seconds for which the middleware waits for the
 * country.
 */
const settle = () => vi.advanceTimersByTimeAsync(5 * SECOND_MS);

let platform: ReturnType<typeof bindFakePlatform<Record<never, never>>>;

beforeEach(async () => {
  platform = bindFakePlatform();
  scriptSignIn(platform.http);
  createMiddleware();
  // Loaded while the clock is real: the fake one would not wait for a file.
  await Promise.all([
    import('../backoffice/core/sso/KelvoraSSOAdapter'),
    import('../services/subscriptions/SubscriptionWatch'),
    loadAllLaterCode(),
  ]);
  vi.useFakeTimers();
});
afterEach(() => {
  // The real clock comes back first, so that a wait inside the teardown can pass by itself.
  vi.useRealTimers();
  // Some tests end with the mutex still locked. `uninitialize` acquires it first and would
  // otherwise wait forever.
  mw.initializationMutex.unlock();
  return mw.uninitialize();
});

/** Starts against a back office that answers well except for `operations`. Answers what the shell would hear. */
async function start(operations: Operations = {}, settings: object = {}): Promise<string[]> {
  // `operations` comes last and wins over the standard answers. A second `start` within a test
  // replaces this implementation, so the next back office no longer has the operations of the
  // first.
  vi.spyOn(BOFactory, 'createBOAdapter').mockImplementation(async () =>
    Object.assign(new BaseAdapter(), ANSWERS, operations),
  );
  // The spread is shallow: settings with an `Environment` of their own replace the whole object,
  // so such tests spread `signInEnvironment` into theirs again.
  platform.http.on('zvfd-deploy-override.json', jsonResponse({ Environment: signInEnvironment, ...settings }));
  const heard: string[] = [];
  // Subscribed before `initialize`, so that an outcome during the start is heard too. An error
  // adds the name of its type: a failed start with a timeout is recorded as "initializationFailed
  // HttpTimeout".
  for (const name of Object.values(MWEvent)) {
    // This one tells of a return to the foreground, not of how a start or a sign-in ended.
    if (name === MWEvent.AppStateActiveHandled) continue;
    mw.on(name, (...[error]) => heard.push(error instanceof MWError ? `${name} ${MWErrorType[error.type]}` : name));
  }
  // Questions to the viewer come from the services' own emitters, not from `mw`. `uninitialize`
  // replaces those services, so these listeners serve this start only.
  for (const name of [CustomerEvent.TooManyDevices, CustomerEvent.ProfilePinRequired]) {
    mw.customer.on(name, () => heard.push(name));
  }
  mw.subscriptions.on(SubscriptionEvent.RenewSubscriptionRequired, () => heard.push('RenewSubscriptionRequired'));
  await mw.initialize();
  mw.cms.setSupportedStylingVersion('1');
  return heard;
}

async function signIn(): Promise<void> {
  // The login may resolve while the chain that it sets off is still at work, hence the wait after
  // it.
  await mw.bo.login(passwordCredentials());
  await settle();
}

const subscribersOnly = { Subscriptions: { EnabledCheckSubscriptionState: true } };
/**
 * Only the entry in the list asks for a PIN; `mainProfile` stays the one without. The entry alone
 * must therefore be enough to make the chain stop and ask.
 */
const withPin = async () => ({ ...CUSTOMER, profiles: [{ ...PROFILE, pinState: PinState.ProfilePinRequired }] });

describe('the chain after a sign-in', () => {
  // Each row changes what one step answers and names the single outcome. Styling and notifications
  // may fail without keeping the viewer out, while a failure of the parameters or the customer
  // ends the chain. For the channels the type of error decides: a timeout still ends in
  // "initialized", a bad response does not.
  it.each<{ when: string; operations?: Operations; settings?: object; ends: string }>([
    {
      when: 'only the styling fails',
      operations: { getStyling: failing(MWErrorType.HttpTimeout) },
      ends: 'initialized',
    },
    { when: 'the styling never comes', operations: { getStyling: () => new Promise(() => {}) }, ends: 'initialized' },
    {
      when: "the back office's notifications fail to start",
      operations: { getNotificationsManager: () => ({ start: () => JSON.parse(''), stop() {} }) },
      ends: 'initialized',
    },
    {
      when: 'the device id throws a plain error',
      operations: { generateCpeId: () => JSON.parse('') },
      ends: 'initializationFailed UnknownError',
    },
    {
      when: 'the parameters fail',
      operations: { setParameters: failing(MWErrorType.HttpTimeout) },
      ends: 'initializationFailed HttpTimeout',
    },
    {
      when: 'the customer fails',
      operations: { getCustomer: failing(MWErrorType.ParsingError) },
      ends: 'initializationFailed ParsingError',
    },
    {
      when: 'the customer is refused',
      operations: { getCustomer: failing(MWErrorType.BOInvalidCustomerID) },
      ends: 'boInvalidCustomerID BOInvalidCustomerID',
    },
    {
      when: 'the device is refused',
      operations: { registerDevice: failing(MWErrorType.TooManyDevices) },
      ends: 'TooManyDevices',
    },
    {
      when: 'the operator wants a subscription, and there is one',
      operations: { getUserSubscriptions: async () => [userSubscriptionOf()] },
      settings: subscribersOnly,
      ends: 'initialized',
    },
    {
      when: 'the operator wants a subscription, and there is none',
      operations: { getUserSubscriptions: async () => [], getCurrentMainUserSubscriptions: async () => [] },
      settings: subscribersOnly,
      ends: 'RenewSubscriptionRequired',
    },
    {
      when: 'the operator wants a subscription, and does not tell',
      operations: { getUserSubscriptions: failing(MWErrorType.HttpTimeout) },
      settings: subscribersOnly,
      ends: 'initializationFailed HttpTimeout',
    },
    { when: 'the profile needs its PIN', operations: { getCustomer: withPin }, ends: 'ProfilePinRequired' },
    {
      when: 'the channels are out of reach for now',
      operations: { getChannels: failing(MWErrorType.HttpTimeout) },
      ends: 'initialized',
    },
    {
      when: 'the channels fail',
      operations: { getChannels: failing(MWErrorType.BOBadResponse) },
      ends: 'initializationFailed BOBadResponse',
    },
  ])('ends in $ends, with the mutex free, when $when', async ({ operations, settings, ends }) => {
    const heard = await start(operations, settings);
    await signIn();

    // The whole list is compared, so a second outcome after the right one fails the test as well.
    expect(heard).toEqual([ends]);
    expect(mw.initializationMutex.locked).toBe(false);
    // A question to the viewer frees the mutex like a success does, but must not count as
    // initialized.
    expect(mw.isInitialized).toBe(ends === 'initialized');
  });

  it('locks again while it works with the chosen profile, and frees the mutex when that fails', async () => {
    const heard = await start({ getCustomer: withPin });
    await signIn();
    // Rejects the first switch only; the second attempt below reaches the real method.
    vi.spyOn(boProxy.sso, 'switchProfile').mockRejectedValueOnce(new MWError(MWErrorType.IncorrectPin));
    // Not awaited yet, because the lock has to be seen while the change is still under way.
    const change = mw.customer.setCurrentProfile(mw.customer.mainProfile, '1234');
    expect(mw.initializationMutex.locked).toBe(true);
    await expect(change).rejects.toThrow();
    expect(mw.initializationMutex.locked).toBe(false);

    await mw.customer.setCurrentProfile(mw.customer.mainProfile, '1234');
    await settle();
    // The wrong PIN has left no entry: it is told to the caller of `setCurrentProfile` alone.
    expect(heard).toEqual(['ProfilePinRequired', 'initialized']);
  });

  it('ends in "initialized" without the recordings when the guide fails', async () => {
    const heard = await start();
    const refresh = vi.spyOn(mw.catalog, 'refreshCache');
    // The refresh breaks only once the profile change has finished, so anything the chain asks of
    // the catalogue before that still succeeds.
    mw.customer.once(CustomerEvent.ProfileChangeFinished, () =>
      refresh.mockImplementation(failing(MWErrorType.HttpTimeout)),
    );
    const startRecordings = vi.spyOn(mw.pvr, 'initialize');
    await signIn();

    expect(heard).toEqual(['initialized']);
    expect(startRecordings).not.toHaveBeenCalled();
  });

  it('stops, with the mutex free, at an account whose registration is incomplete', async () => {
    const heard = await start();
    // Sent directly in place of a login, so no customer is loaded and the id stays null.
    mw.bo.notify(BackOfficeEvent.LoggedInRegistrationIncomplete);
    await settle();
    expect([heard, mw.initializationMutex.locked, mw.customer.id]).toEqual([['registrationInitialized'], false, null]);

    // The same start must still take a complete sign-in afterwards, without a teardown in between.
    await signIn();
    expect(heard).toEqual(['registrationInitialized', 'initialized']);
  });

  it('leaves the mutex alone once it has ended', async () => {
    await start();
    await signIn();
    // Events that steer a chain at work are sent after its end. A lock taken now would have no
    // running chain to free it.
    mw.subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired);
    mw.subscriptions.notify(SubscriptionEvent.SubscriptionStatusValid);
    await mw.customer.setCurrentProfile(null);

    expect(mw.initializationMutex.locked).toBe(false);
  });

  it.each([BackOfficeEvent.LoginRequired, BackOfficeEvent.LoginError, BackOfficeEvent.ShowLogoutPrompt])(
    'frees the mutex when a sign-in ends in nothing but %s',
    async (event) => {
      await start();
      expect(mw.initializationMutex.locked).toBe(true);
      mw.bo.notify(event, new MWError(MWErrorType.SSOUnauthorized));
      // Checked with no time passing in between, so the mutex has to be freed within the
      // notification itself.
      expect(mw.initializationMutex.locked).toBe(false);
    },
  );
});

describe('a running session', () => {
  const switchTo = (type: NetworkType) => platform.network.setState({ type });

  // The network changes at 0 s and at 10 s. Without a refusal the refresh comes at 40 s, 30 s
  // after the last change, which shows that the second change restarts the wait. A refusal at 20 s
  // refreshes at once, and the pending refresh must not follow.
  it.each([
    { when: 'the Wi-Fi has settled', isLocationForbidden: false, refreshedAtS: [40] },
    { when: 'the location is refused', isLocationForbidden: true, refreshedAtS: [20] },
  ])('refreshes the catalogue once, as soon as $when', async ({ isLocationForbidden, refreshedAtS }) => {
    await start();
    // Set after the start, since a change of back office puts a new configuration object in place
    // of the old one.
    vi.spyOn(mw.configuration, 'isRefreshingOnNetworkChangeEnabled', 'get').mockReturnValue(true);
    await signIn();
    const startMs = Date.now();
    const refreshes: number[] = [];
    vi.spyOn(mw.catalog, 'refreshCache').mockImplementation(async () => {
      refreshes.push((Date.now() - startMs) / SECOND_MS);
    });

    switchTo(NetworkType.Wifi);
    await vi.advanceTimersByTimeAsync(10 * SECOND_MS);
    switchTo(NetworkType.Cellular);
    await vi.advanceTimersByTimeAsync(10 * SECOND_MS);
    if (isLocationForbidden) mw.bo.notify(BackOfficeEvent.PlaybackLocationForbidden);
    // Runs the clock on to 80 s, long enough for a second refresh to show up in the list.
    await vi.advanceTimersByTimeAsync(60 * SECOND_MS);
    expect(refreshes).toEqual(refreshedAtS);
  });

  it('tells each return to the foreground, with a renewal only when there is a network', async () => {
    await start();
    await signIn();
    const handled: unknown[] = [];
    mw.on(MWEvent.AppStateActiveHandled, (renewal) => handled.push(renewal));
    for (const isConnected of [true, false]) {
      platform.lifecycle.setState('background');
      platform.network.setState({ isConnected, isInternetReachable: isConnected });
      platform.lifecycle.setState('active');
      await settle();
    }
    // The first round had a network and tells that nothing was renewed; the second had none, so it
    // carries no renewal at all.
    expect(handled).toEqual([{ renewed: false }, undefined]);

    // Spied on after the two rounds, so only the return during playback is counted.
    const relogin = vi.spyOn(mw.bo, 'relogin');
    platform.network.setState({ isConnected: true, isInternetReachable: true });
    platform.lifecycle.playsInBackground = true;
    // The players are loaded on demand, and the spy below needs the main one to exist.
    await loadPlayers();
    vi.spyOn(mw.players.main, 'isPlayerActive').mockReturnValue(true);
    platform.lifecycle.setState('background');
    platform.lifecycle.setState('active');
    await settle();
    expect([handled.length, relogin.mock.calls], 'what has played on is not interrupted').toEqual([3, []]);
  });

  it('tells of the network also when a guest’s sign-in, which ends the visit first, has failed', async () => {
    await start();
    await signIn();
    const onDisconnected = vi.fn();
    mw.networkConnectionManager.on(NetworkConnectionEvent.NetworkDisconnected, onDisconnected);
    // This clears the session's own network listeners but not the notifier, so a listener from
    // outside must go on hearing. Only a teardown or a reconnect clears the notifier.
    mw.bo.notify(BackOfficeEvent.LogoutInProgress);
    platform.network.setState({ isConnected: false, isInternetReachable: false });
    expect(onDisconnected).toHaveBeenCalledOnce();
  });

  it('gets a new interface without losing its data, and goes on following the country', async () => {
    // The answers are given in turn: the look-up of the start gets IL, and the one after the
    // change of network gets DE.
    platform.http.on('geo.test', jsonResponse({ geo_code: 'IL' }), jsonResponse({ geo_code: 'DE' }));
    const heard = await start({}, { Environment: { ...signInEnvironment, LocationServiceURL: 'http://geo.test' } });
    await signIn();
    // `modulesEmitter` is never cleared, so this listener survives the reconnect that drops those
    // on `mw` and the services.
    mw.modulesEmitter.on(MWModulesEmitterEvent.ReconnectListeners, () => heard.push('reconnected'));
    expect(locationService.getCountryCode()).toBe('IL');

    await mw.reconnectExternalListeners();
    const initProfiles = vi.spyOn(mw.customer, 'initProfiles');
    // The reconnect connects a new chain that has not seen the sign-in. This event must not make
    // it load the profiles a second time.
    mw.subscriptions.notify(SubscriptionEvent.SubscriptionStatusValid);
    expect(initProfiles).not.toHaveBeenCalled();
    // The listeners of `start` are gone by now, so this second "initialized" does not appear in
    // `heard`.
    mw.notify(MWEvent.Initialized);
    switchTo(NetworkType.Wifi);
    await settle();
    expect([heard, mw.customer.id, mw.initializationMutex.locked]).toEqual([
      ['initialized', 'reconnected'],
      'c1',
      false,
    ]);
    expect(locationService.getCountryCode()).toBe('DE');
  });
});

it("a cast receiver takes the sender's device and profile, and keeps its cast id", async () => {
  // The receiver imports its code at the login, and the fake clock would not wait for that file.
  vi.useRealTimers();
  // `start` does not fit here, since it calls `initialize` and not the receiver's own entry. The
  // back office must also answer for a single profile.
  vi.spyOn(BOFactory, 'createBOAdapter').mockImplementation(async () =>
    Object.assign(new BaseAdapter(), ANSWERS, { getProfile: async () => PROFILE }),
  );
  platform.http.on('zvfd-deploy-override.json', jsonResponse({ Environment: signInEnvironment }));
  platform.storage.items.set('Chromecast-CastId', 'cast of yesterday');
  RedirectedSSO.setInstance({ boToken: 'of the sender', ssoId: 'c1' });
  await mw.initializeCastReceiver({ isChromeCast: true, customerId: 'c1', deviceId: 'phone', profileId: 'p1' });
  await mw.bo.loginChromeCastReceiver();
  // The login does not wait for the listener that adopts the sender's data, so its end has to be
  // awaited separately.
  await vi.waitUntil(() => mw.isInitialized);

  const device = DeviceManager.getInstance();
  // The device id comes from the sender's options, whereas the cast id is the one that was already
  // stored on this device.
  expect([device.getId(), device.getCastId(), mw.customer.currentProfile?.id]).toEqual([
    'phone',
    'cast of yesterday',
    'p1',
  ]);
});

describe('a teardown', () => {
  it('leaves no timer of the session, and the choice of the parental policy to the next back office', async () => {
    await start();
    await signIn();
    const policy = PCPolicy.getInstance();
    // Any wait that this change begins is still open at the sign-out, and the teardown has to end
    // it.
    platform.network.setState({ type: NetworkType.Wifi });
    await mw.bo.logout();
    await mw.uninitialize();
    await settle();

    expect(vi.getTimerCount()).toBe(0);
    // The teardown resets the policy, so the next request for it creates another instance.
    expect(PCPolicy.getInstance()).not.toBe(policy);
  });

  it('waits for a chain that is at work', async () => {
    const channels = createDelegatedPromise<[]>();
    const heard = await start({ getChannels: () => channels.promise });
    // Returns while the chain is still held up by the channels and keeps the mutex.
    await signIn();
    mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, () => heard.push('reinitialized'));
    // Awaiting it here would never end: it waits for the mutex, which is freed only after the
    // channels are resolved below.
    const teardown = mw.uninitialize();
    await settle();
    channels.delegate.resolve([]);
    await teardown;

    // The order is the proof: the chain was allowed to finish before the services were replaced.
    expect(heard).toEqual(['initialized', 'reinitialized']);
    expect(mw.isInitialized).toBe(false);
  });

  const STEPS = ['setParameters', 'getCustomer', 'registerDevice', 'getChannels'] as const;
  // Four steps with two late endings each make eight cases.
  it.each(STEPS.flatMap((step) => ['answer', 'failure'].map((late) => ({ step, late }))))(
    'after a sign-out during $step is not disturbed by its late $late',
    async ({ step, late }) => {
      const stalled = createDelegatedPromise<unknown>();
      await start({ [step]: () => stalled.promise });
      await signIn();
      await mw.bo.logout();
      // `uninitialize` needs the mutex that the stalled chain was holding, so it can only pass
      // because the sign-out has ended that hold.
      await mw.uninitialize();

      // The second start gets a back office without the stalled operation, and the services are
      // new.
      const heard = await start();
      if (late === 'answer') stalled.delegate.resolve(await ANSWERS[step]());
      else stalled.delegate.reject(new MWError(MWErrorType.HttpTimeout));
      await settle();
      // The new start is still waiting for its sign-in, so its mutex must be locked. If the old
      // chain went on, it could free that mutex, set the customer's id or report an outcome.
      expect([heard, mw.customer.id, mw.initializationMutex.locked]).toEqual([[], null, true]);

      await signIn();
      expect(heard).toEqual(['initialized']);
    },
  );
});

it('a start that fails frees the mutex, lets a sign-out keep the device id, and can be repeated', async () => {
  platform.storage.items.set(AsyncStorageKey.UniqueId, 'this device');
  // The first request for the client configuration finds nothing, and the repeated start gets an
  // empty but valid one.
  platform.http.on('clientconfiguration', textResponse('', 404), jsonResponse({}));
  const settings = { Environment: { ...signInEnvironment, PagoraURL: 'http://cms.test' } };

  // `start` rejects before it returns its list, so the failure is read from the error and not from
  // `heard`.
  await expect(start({}, settings)).rejects.toMatchObject({ type: MWErrorType.RemoteZvfdNotFound });
  expect(mw.initializationMutex.locked).toBe(false);
  // `initialize` registers what must outlive a sign-out even when it fails; without that the
  // stored device id would be lost here.
  await mw.bo.logout();
  expect(platform.storage.items.get(AsyncStorageKey.UniqueId)).toBe('this device');

  // No teardown comes first: the freed mutex is enough for `initialize` to run again. Listeners of
  // the failed start still write, but to a list that nobody reads.
  const heard = await start({}, settings);
  await signIn();
  expect(heard).toEqual(['initialized']);
});
