import { expect, it, vi } from 'vitest';
import type { BackOfficeNotification } from '../../backoffice/core/adapter/LifecycleOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { encodeBase64 } from '../../core/base64';
import { EventEmitter } from '../../core/EventEmitter';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { PopupNotification } from './PopupNotification';
import { PopupNotificationsEvent } from './popupEvents';

it("shows the operator's messages one at a time, the oldest first, in the viewer's language", () => {
  const channel = Object.assign(new EventEmitter<{ NotificationReceived: [BackOfficeNotification] }>(), {
    start() {},
    stop() {},
  });
  vi.spyOn(boProxy, 'notificationsManager', 'get').mockReturnValue(channel);
  bindFakeMiddleware({ language: { uiLanguage: 'he' } });
  const popups = new PopupNotification();
  popups.initialize();
  popups.initialize();
  const shown: unknown[] = [];
  popups.on(PopupNotificationsEvent.Update, ({ content }) => shown.push(content.title));
  const push = (instanceId: string, actionType: string, Title = '', messageType = 'Popup') => {
    const payload = encodeBase64(JSON.stringify({ en: { Title: 'English' }, he: { Title } }));
    channel.notify('NotificationReceived', {
      instanceId,
      notificationType: 'Message',
      messageType,
      actionType,
      payload,
    });
  };

  push('0', 'New', 'no popup', 'popup');
  push('1', 'New', 'שלום');
  push('2', 'New', 'second');
  push('2', 'Update', 'second, corrected');
  push('1', 'Cancel');
  popups.confirmViewed('2');
  expect(shown).toEqual(['שלום', 'שלום', 'שלום', 'second, corrected']);
});
