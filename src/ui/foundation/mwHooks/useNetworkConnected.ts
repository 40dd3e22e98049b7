import { mw } from '../../../core/mw';
import { NetworkConnectionEvent } from '../../../platform/platformEvents';
import { feedOf, useMirror } from './useMirror';

const connectionChanges = feedOf(
  () => mw.networkConnectionManager,
  NetworkConnectionEvent.NetworkConnected,
  NetworkConnectionEvent.NetworkDisconnected,
);

export function useNetworkConnected(): boolean {
  return useMirror(connectionChanges, () => mw.networkConnectionManager.networkConnected);
}
