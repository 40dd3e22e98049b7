/*
 * Pushes encoded messages through a scripted notification source and records the title of each
 * update that the popup service sends. The work behind the service may run later than the push, so
 * the outcome is waited for.
 */
import { expect, it, vi } from 'vitest';
import { encodeBase64 } from '../../core/base64';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { scriptNotifications } from '../../testing/scriptedNotifications';
import { PopupNotification } from './PopupNotification';
import { PopupNotificationsEvent } from './popupEvents';

it("shows the operator's messages one at a time, the oldest first, in the viewer's language", async () => {
  const notify = scriptNotifications();
  bindFakeMiddleware({ language: { uiLanguage: 'he' }, configuration: { defaultUILanguage: 'en' } });
  const popups = new PopupNotification();
  popups.initialize();
  // A second start must not subscribe again, or each title would be heard twice.
  popups.initialize();
  const shown: unknown[] = [];
  popups.on(PopupNotificationsEvent.Update, ({ content }) => shown.push(content.title));
  const push = (instanceId: string, actionType: string, Title = '', messageType = 'Popup') => {
    // Without a title there is no Hebrew part, and the default language is used.
    const hebrew = Title && { he: { Title } };
    const payload = encodeBase64(JSON.stringify({ de: { Title: 'Deutsch' }, en: { Title: 'English' }, ...hebrew }));
    notify({ instanceId, messageType, actionType, payload });
  };

  push('0', 'New', 'no popup', 'popup');
  push('1', 'New', 'שלום');
  push('2', 'New', 'second');
  push('2', 'Update', 'second, corrected');
  push('1', 'Cancel');
  popups.confirmViewed('2');
  // Both pushes of 2 repeat 1, which is still the oldest. Cancelling 1 brings up 2, and confirming
  // 2 leaves nothing to tell.
  await vi.waitFor(() => expect(shown).toEqual(['שלום', 'שלום', 'שלום', 'second, corrected']));
  expect(popups.oldest).toBeUndefined();
  push('3', 'New');
  expect(popups.oldest?.content.title).toBe('English');
});
