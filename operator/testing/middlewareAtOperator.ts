/*
 * Runs the whole middleware against an operator and returns once its start has come to rest. The
 * settings are merged into the operator's deploy override, which `send` hands to the device when
 * it asks for it. After initializing, it logs in and waits for the first event that ends the
 * start, be it completion or a question to the viewer. The result is the operator's own members
 * together with a switch for the network and the fake lifecycle.
 */
import { onTestFinished } from 'vitest';
import { createMiddleware } from '../../src/app/createMiddleware';
import { mw } from '../../src/core/mw';
import { MWEvent } from '../../src/core/mwEvents';
import { populateDeviceInfo } from '../../src/platform/deviceInfo';
import { bindFakePlatform } from '../../src/platform/fake/fakePlatform';
import { openNodeSocket } from '../../src/platform/fake/nodeSockets';
import { jsonResponse } from '../../src/platform/fake/ScriptedHttp';
import type { HttpRequest } from '../../src/platform/http';
import { CustomerEvent } from '../../src/services/customer/customerEvents';
import { SubscriptionEvent } from '../../src/services/subscriptions/subscriptionEvents';
import { passwordCredentials } from '../../src/testing/scriptedSignIn';
import type { OperatorOptions } from '../startOperator';
import { startOperator } from '../startOperator';
import { fetchWithCookie } from './fetchWithCookie';

/** By section. They hold over those that the operator publishes. */
export type Settings = Readonly<Record<string, Readonly<Record<string, unknown>>>>;

/** The real middleware, on a fake device and signed in at an operator of the test's own, until only the viewer is waited for. */
export async function middlewareAtOperator(options?: OperatorOptions, username = 'demo', settings: Settings = {}) {
  const operator = await startOperator(options);
  for (const [name, section] of Object.entries(settings)) {
    // Merges key by key: `{ Environment: { A: 1 } }` changes `A` and keeps the rest of that
    // section. It has to happen before the device first asks for the override.
    operator.deployOverride[name] = { ...operator.deployOverride[name], ...section };
  }
  const fetchAsBrowser = fetchWithCookie();
  let isOnline = true;
  async function send(url: string, request: HttpRequest) {
    // Fails as a browser's `fetch` does without a network, and for the override too.
    if (!isOnline) throw new TypeError('Failed to fetch');
    return url === 'zvfd-deploy-override.json' ? jsonResponse(operator.deployOverride) : fetchAsBrowser(url, request);
  }
  const { network, lifecycle } = bindFakePlatform({ http: { fetch: send }, openSocket: openNodeSocket });
  await populateDeviceInfo();
  createMiddleware();
  onTestFinished(async () => {
    mw.initializationMutex.unlock();
    // The middleware goes down before the operator, so that requests it makes on the way out still
    // find an answer.
    await mw.uninitialize();
    await operator.close();
  });
  await mw.initialize();
  // Listens before the login below, because these events may come while it is still running. A
  // choice of profile or a subscription to renew counts as arrival, since there the viewer has to
  // act; a failed initialization rejects.
  const settled = new Promise<void>((resolve, reject) => {
    mw.once(MWEvent.Initialized, resolve);
    mw.customer.once(CustomerEvent.ProfileChoiceRequired, resolve);
    mw.subscriptions.once(SubscriptionEvent.RenewSubscriptionRequired, () => resolve());
    mw.once(MWEvent.InitializationFailed, reject);
  });
  // The username is the password too, so `username` has to name an account for which that holds.
  await mw.bo.login(passwordCredentials(username, username));
  await settled;
  const setOnline = (isConnected: boolean) => {
    // Changed before the network state is announced, so that a listener which sends a request at
    // once already meets the new condition.
    isOnline = isConnected;
    network.setState({ isConnected, isInternetReachable: isConnected });
  };
  return { ...operator, setOnline, lifecycle };
}
