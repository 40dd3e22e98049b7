import { SECOND_MS } from '../core/time';
import { delay } from '../core/timers';
import { isOnline } from './network';
import { platformServices } from './platformServices';

/** For what has just failed without one, before it is tried again. */
export async function waitForNetwork(): Promise<void> {
  const { network } = platformServices;
  let stopListening = () => {};
  const isBack = new Promise<void>((resolve) => {
    stopListening = network.addEventListener((state) => isOnline(state) && resolve());
  });
  // It may have come back since that failed. The pause keeps a device that is wrong about that from spinning.
  await (isOnline(await network.fetch()) ? delay(SECOND_MS) : isBack);
  stopListening();
}

/** What was asked for without a network comes when that is back. What fails with one is gone from the server. */
export async function loadWithNetwork<Code>(load: () => Promise<Code>): Promise<Code> {
  // Chromium never asks again for a script that it couldn't get once. Some devices call themselves offline by mistake.
  if (!navigator.onLine) await platformServices.lifecycle.awaitServer().catch(waitForNetwork);
  try {
    return await load();
  } catch (error) {
    if (isOnline(await platformServices.network.fetch())) throw error;
    await waitForNetwork();
    return loadWithNetwork(load);
  }
}
