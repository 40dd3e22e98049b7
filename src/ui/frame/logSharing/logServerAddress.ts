import { Log } from '../../../core/log';
import { asyncStorage } from '../../../platform/asyncStorage';
import { AsyncStorageKey } from '../../../platform/storageKeys';

const TAG = 'LogServiceAddressPopup';

/** As it was typed last, or "". */
export async function loadLogServerAddress(): Promise<string> {
  try {
    return (await asyncStorage.getVolatileItem(AsyncStorageKey.LogServerAddress)) ?? '';
  } catch (error) {
    Log.error(TAG, 'initialize: error loading the log server address', error);
    return '';
  }
}

/** Never rejects: the logs go out all the same. */
export async function saveLogServerAddress(address: string): Promise<void> {
  await asyncStorage.setVolatileItem(AsyncStorageKey.LogServerAddress, address).catch((error: unknown) => {
    Log.error(TAG, 'onPositive: error saving the log server address', error);
  });
}
