import type { DeviceEvents, NativeNotification } from '../../platform/nativeSystem';

export enum NativeNotificationEvent {
  NativeNotificationsListChanged = 'nativeNotificationsListChanged',
  LowMemoryStateDetected = 'lowMemoryStateDetected',
  PipModeChangedEvent = 'pipModeChangedEvent',
  PipModeTransitionStartedEvent = 'pipModeTransitionStartedEvent',
  PlaybackStopRequest = 'playbackStopRequest',
  KeepAliveTaskStopRequest = 'keepAliveTaskStopRequest',
}

export interface SystemEvents {
  [NativeNotificationEvent.NativeNotificationsListChanged]: [notifications: readonly NativeNotification[]];
  [NativeNotificationEvent.LowMemoryStateDetected]: [];
  [NativeNotificationEvent.PipModeChangedEvent]: DeviceEvents['pipModeChangedEvent'];
  [NativeNotificationEvent.PipModeTransitionStartedEvent]: DeviceEvents['pipModeTransitionStartedEvent'];
  [NativeNotificationEvent.PlaybackStopRequest]: [];
  [NativeNotificationEvent.KeepAliveTaskStopRequest]: [];
}

export enum PushNotificationEvent {
  LinkPress = 'linkPress',
}

export interface PushNotificationEvents {
  [PushNotificationEvent.LinkPress]: [press: { readonly url: string }];
}
