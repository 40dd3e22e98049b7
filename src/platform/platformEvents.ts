import type { ApplicationState } from './lifecycle';

export enum ZorvanAppStateEventType {
  Change = 'change',
}

export interface ZorvanAppStateEvents {
  [ZorvanAppStateEventType.Change]: [state: ApplicationState];
}

export enum NetworkConnectionEvent {
  WifiStateChanged = 'WifiStateChanged',
  NetworkConnected = 'NetworkConnected',
  NetworkDisconnected = 'NetworkDisconnected',
}

export interface NetworkConnectionEvents {
  /** The device moved onto Wi-Fi or off it. The flag tells whether it is connected now, by whatever means. */
  [NetworkConnectionEvent.WifiStateChanged]: [isConnected: boolean];
  [NetworkConnectionEvent.NetworkConnected]: [];
  [NetworkConnectionEvent.NetworkDisconnected]: [];
}

export enum WakeupDetectorEvent {
  Wakeup = 'Wakeup',
}

export type WakeupDetectorEvents = Record<WakeupDetectorEvent, []>;
