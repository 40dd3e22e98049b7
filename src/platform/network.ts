export enum NetworkType {
  None = 'none',
  Wifi = 'wifi',
  Cellular = 'cellular',
  Ethernet = 'ethernet',
  Unknown = 'unknown',
}

export interface NetworkState {
  /** Absent when the platform names a kind that we don't know. */
  readonly type: NetworkType | undefined;
  readonly isConnected: boolean;
  /** Absent while the platform has not found out. */
  readonly isInternetReachable: boolean | undefined;
}

export interface NetworkInfo {
  fetch(): Promise<NetworkState>;
  /** Like `fetch`, without trusting what the platform remembers. */
  refresh(): Promise<NetworkState>;
  addEventListener(listener: (state: NetworkState) => void): () => void;
}

/** A reachability that is not known yet counts as offline. */
export function isOnline(state: NetworkState): boolean {
  return state.isConnected && state.isInternetReachable === true;
}
