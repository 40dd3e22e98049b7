/*
 * Checks the network information of a Tizen television against a fake of its interface. The fake
 * keeps its registered handlers in a map, so that a test can report changes by number and see
 * whether a listener was left behind. Single methods can be overridden to play a refusal or an odd
 * answer.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { delay } from '../../core/timers';
import type { NetworkState } from '../network';
import { NetworkType } from '../network';
import type { TizenNetwork } from './tizenNetInfo';
import { tizenNetInfo } from './tizenNetInfo';

// Without the flag the code would stop before it looks for the television's interface, and answer
// with its fallback.
vi.mock('../flags', async (original) => ({ ...(await original<object>()), isTizen: true }));
afterEach(() => void vi.unstubAllGlobals());

const [CABLE_ATTACHED, GATEWAY_CONNECTED, GATEWAY_DISCONNECTED] = [1, 4, 5];

const state = (type: NetworkType | undefined, isConnected: boolean): NetworkState => ({
  type,
  isConnected,
  isInternetReachable: isConnected,
});

function fail(): never {
  throw new Error('SecurityError');
}

function installTelevision(overrides: Partial<TizenNetwork> = {}) {
  const handlers = new Map<number, (change: number) => void>();
  const network: TizenNetwork = {
    NetworkState: { GATEWAY_CONNECTED, GATEWAY_DISCONNECTED },
    isConnectedToGateway: () => true,
    // 3 is the position of Ethernet in the list of connection types.
    getActiveConnectionType: () => 3,
    // The id is the size after insertion, which equals the key just used: the first handler gets
    // 1.
    addNetworkStateChangeListener: (handler) => handlers.set(handlers.size + 1, handler).size,
    // An unknown id throws, so a second removal of the same listener shows whether the caller
    // copes with that.
    removeNetworkStateChangeListener: (id) => void (handlers.delete(id) || fail()),
    ...overrides,
  };
  vi.stubGlobal('webapis', { network });
  const report = (change: number) => {
    for (const handler of handlers.values()) handler(change);
  };
  return { network, handlers, report };
}

it.each<[string, Partial<TizenNetwork> | undefined, NetworkState]>([
  ['a cable', {}, state(NetworkType.Ethernet, true)],
  [
    'no gateway',
    { isConnectedToGateway: () => false, getActiveConnectionType: () => 1 },
    state(NetworkType.Wifi, false),
  ],
  ['a kind that is new to us', { getActiveConnectionType: () => 4 }, state(undefined, true)],
  ['a refusal', { isConnectedToGateway: fail }, state(NetworkType.Unknown, true)],
  ['no interface at all', undefined, state(NetworkType.Unknown, true)],
])('answers for %s', async (_, television, expected) => {
  if (television) installTelevision(television);
  expect(await tizenNetInfo.fetch()).toEqual(expected);
});

it('passes on the changes of the gateway only, and counts as connected when it cannot read one', async () => {
  const { network, handlers, report } = installTelevision();
  const heard: NetworkState[] = [];
  const unsubscribe = tizenNetInfo.addEventListener((reported) => heard.push(reported));
  // Registration happens only after the device information is ready, so the handler is not in the
  // map until pending promises have run.
  await delay(0);
  [GATEWAY_DISCONNECTED, CABLE_ATTACHED, GATEWAY_CONNECTED].forEach(report);
  // From here the type can't be read, so even a lost gateway is reported as the connected
  // fallback.
  network.getActiveConnectionType = fail;
  report(GATEWAY_DISCONNECTED);

  expect(heard).toEqual([
    state(NetworkType.Ethernet, false),
    state(NetworkType.Ethernet, true),
    state(NetworkType.Unknown, true),
  ]);
  unsubscribe();
  expect(handlers.size).toBe(0);
  // The handler is already gone and the fake throws on its removal, which must not reach the
  // caller.
  expect(unsubscribe).not.toThrow();
});

it('leaves no listener behind when it is unsubscribed before the registration', async () => {
  const { handlers } = installTelevision();
  // Unsubscribes in the same step, while the lookup of the interface is still pending.
  tizenNetInfo.addEventListener(() => {})();
  await delay(0);

  expect(handlers.size).toBe(0);
});
