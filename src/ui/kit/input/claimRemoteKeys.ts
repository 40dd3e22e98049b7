import { Log } from '../../../core/log';
import { findAction } from './keyCodes';

interface TelevisionWindow {
  readonly tizen?: { readonly tvinputdevice?: InputDevice };
}

interface InputDevice {
  getSupportedKeys(): readonly { readonly name: string; readonly code: number }[];
  registerKey(name: string): void;
}

/** Beyond arrows, OK and Back a Tizen television keeps its keys from an application, unless that asks for them. */
export function claimRemoteKeys(device = (window as TelevisionWindow).tizen?.tvinputdevice): void {
  for (const { name, code } of device?.getSupportedKeys() ?? []) {
    if (findAction({ keyCode: code, key: name }) === undefined) continue;
    try {
      device?.registerKey(name);
    } catch (error) {
      // The others work without it.
      Log.warn('claimRemoteKeys', 'The television keeps the key', name, error);
    }
  }
}
