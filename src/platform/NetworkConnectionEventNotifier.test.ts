/*
 * Checks how the notifier turns platform reports into events, on a fake platform whose network
 * state the tests set by hand. `startOnWifi` sets Wi-Fi before it constructs the notifier, because
 * the constructor already subscribes and asks for the state. The listeners record in `heard` both
 * the event and what the notifier answers at that moment. Fake timers let a test decide when the
 * first answer arrives and when a refresh delay ends.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { bindFakePlatform } from './fake/fakePlatform';
import { NetworkConnectionEventNotifier } from './NetworkConnectionEventNotifier';
import { NetworkType } from './network';
import { NetworkConnectionEvent } from './platformEvents';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const { WifiStateChanged, NetworkConnected, NetworkDisconnected } = NetworkConnectionEvent;
const OFFLINE = { type: NetworkType.None, isConnected: false, isInternetReachable: false };

function startOnWifi(networkStateRefreshDelayInMS = 0) {
  const { network } = bindFakePlatform();
  network.setState({ type: NetworkType.Wifi });
  const notifier = new NetworkConnectionEventNotifier({ networkStateRefreshDelayInMS });
  const heard: unknown[] = [];
  notifier.on(WifiStateChanged, (isConnected) => heard.push(`wifi ${isConnected}`));
  notifier.on(NetworkConnected, () => heard.push(`connected ${notifier.networkConnected}`));
  notifier.on(NetworkDisconnected, () => heard.push(`disconnected ${notifier.networkConnected}`));
  return { network, notifier, heard };
}

it('announces each change once, when its own state already shows it', async () => {
  const { network, notifier, heard } = startOnWifi();
  await vi.advanceTimersByTimeAsync(0);
  expect([heard.splice(0), notifier.isWifiConnected]).toEqual([['wifi true', 'connected true'], true]);

  // The rows build on each other: every change starts from the state that the row before has left.
  // The empty change repeats the last state, so nothing is heard.
  for (const [change, events] of [
    [{}, []],
    [{ isInternetReachable: false }, ['disconnected false']],
    [{ isInternetReachable: true }, ['connected true']],
    [OFFLINE, ['wifi false', 'disconnected false']],
    [{ type: NetworkType.Wifi, isConnected: true, isInternetReachable: true }, ['wifi true', 'connected true']],
    [{ type: NetworkType.Cellular }, ['wifi true', 'connected true']],
  ] as const) {
    network.setState(change);
    expect(heard.splice(0)).toEqual(events);
  }
  // The event carries `isConnected` of the new state, so the move to cellular is heard as `wifi
  // true`, while this getter also looks at the type.
  expect(notifier.isWifiConnected).toBe(false);
});

it('does not let the answer to its first question undo a newer report', async () => {
  const { network, notifier } = startOnWifi();
  // This report comes before the constructor's fetch is answered. It replaces the initial state,
  // which is how the notifier knows that the answer comes too late.
  network.setState(OFFLINE);
  await vi.advanceTimersByTimeAsync(0);

  expect(notifier.networkConnected).toBe(false);
});

it('finds by a delayed refresh a loss that was not reported, and still follows reports', async () => {
  const { network, notifier } = startOnWifi(500);
  // Only the answer to a refresh says offline. The platform's own state stays on Wi-Fi, so the
  // empty change below reports a connection again.
  network.refresh = async () => OFFLINE;
  void notifier.refreshNetworkState();
  await vi.advanceTimersByTimeAsync(499);
  expect(notifier.networkConnected).toBe(true);
  await vi.advanceTimersByTimeAsync(1);
  expect(notifier.networkConnected).toBe(false);

  network.setState({});
  expect(notifier.networkConnected).toBe(true);
});
