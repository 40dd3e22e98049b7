// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import type { NativeNotification } from '../../../platform/nativeSystem';
import { NativeNotificationEvent } from '../../../services/system/systemEvents';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { LauncherNotifications } from './LauncherNotifications';

const notification = (id: string, facts: Partial<NativeNotification> = {}): NativeNotification => ({
  id,
  icon: '',
  title: id,
  text: '',
  isClickable: true,
  isDismissable: true,
  ...facts,
});

it('lists the new notifications before the old ones, lets the viewer act on them, and remembers them as seen', async () => {
  bindFakePlatform();
  await speakEnglish();
  const [seen, update, fixed] = [
    notification('seen'),
    notification('update'),
    notification('fixed', { isDismissable: false }),
  ];
  const done: string[] = [];
  const note = (deed: string) => async (id: string) => void done.push(`${deed} ${id}`);
  const markNotificationsAsSeen = vi.fn(async () => {});
  const system = serviceWith({
    getNativeNotifications: async () => [seen, update, fixed],
    loadStorageNotifications: async () => ['seen'],
    invokeNativeNotificationsAction: note('open'),
    dismissNativeNotification: note('dismiss'),
    markNotificationsAsSeen,
  });
  bindServices({ system });
  const onClose = vi.fn();
  renderWithModals(<LauncherNotifications onClose={onClose} />);
  await screen.findByTestId('notification_seen');
  const listed = () => screen.getAllByTestId(/^notification_/).map((row) => row.textContent);
  expect(listed()).toEqual(['update', 'fixed', 'seen']);

  fireEvent.click(screen.getByTestId('notification_update'));
  fireEvent.click(screen.getByTestId('button_dismiss_all'));
  expect(done).toEqual(['open update', 'dismiss seen', 'dismiss update']);
  act(() => system.notify(NativeNotificationEvent.NativeNotificationsListChanged, [fixed]));
  expect(listed()).toEqual(['fixed']);

  pressBack();
  expect(markNotificationsAsSeen).toHaveBeenCalledWith([fixed]);
  expect(onClose).toHaveBeenCalledOnce();
});
