/*
 * Runs NotificationsModule on a fake platform, once with a push service whose link presses the
 * test fires itself, and once without such a service.
 */
import { expect, it } from 'vitest';
import { EventEmitter } from '../../core/EventEmitter';
import { MWErrorType } from '../../core/errorTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { NotificationsModule } from './notificationsModule';
import { PushNotificationEvent } from './systemEvents';

it('passes on each pressed link once, and none between a sign-out and the next start', async () => {
  const presses = new EventEmitter<{ press: [string] }>();
  bindFakePlatform({
    pushNotifications: {
      initialize: async () => {},
      uninitialize: async () => {},
      getToken: async () => '',
      getInitialNotificationUrl: async () => undefined,
      onLinkPress: (listener: (url: string) => void) => presses.on('press', listener),
    },
  });
  const module = new NotificationsModule();
  const links: string[] = [];
  module.on(PushNotificationEvent.LinkPress, ({ url }) => links.push(url));

  // Two overlapping starts must leave one subscription; with two, 'first' would be listed twice.
  await Promise.all([module.initialize(), module.initialize()]);
  presses.notify('press', 'first');
  await module.uninitialize();
  // The module no longer listens to the service here, but the listener added to the module above
  // is still in place and receives 'second' after the next start.
  presses.notify('press', 'signed out');
  await module.initialize();
  presses.notify('press', 'second');

  expect(links).toEqual(['first', 'second']);
});

it('has neither a token nor a starting link on a device without the service', async () => {
  bindFakePlatform();
  const module = new NotificationsModule();
  await expect(module.getToken()).rejects.toMatchObject({ type: MWErrorType.NotSupported });
  expect(await module.getInitialNotificationUrl()).toBeUndefined();
});
