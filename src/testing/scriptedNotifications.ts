import { vi } from 'vitest';
import type { BackOfficeNotification } from '../backoffice/core/adapter/AlertOperations';
import { boProxy } from '../backoffice/core/boProxy';
import { EventEmitter } from '../core/EventEmitter';

/** Until the test ends, the back office has a channel for notifications. Answers the function that pushes one. */
export function scriptNotifications() {
  const channel = Object.assign(new EventEmitter<{ NotificationReceived: [BackOfficeNotification] }>(), {
    start() {},
    stop() {},
  });
  vi.spyOn(boProxy, 'notificationsManager', 'get').mockReturnValue(channel);
  return (notification: Partial<BackOfficeNotification>) =>
    channel.notify('NotificationReceived', { instanceId: '', notificationType: 'Message', ...notification });
}
