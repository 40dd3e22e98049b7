// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { Configuration } from '../../app/config/Configuration';
import { encodeBase64 } from '../../core/base64';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { EAS } from '../../services/alerts/EAS';
import { PopupNotification } from '../../services/alerts/PopupNotification';
import { capInfo } from '../../testing/alertRecords';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { pressBack, renderWithModals, speakEnglish } from '../../testing/modalStage';
import { fireEvent, screen, waitFor } from '../../testing/render';
import { scriptNotifications } from '../../testing/scriptedNotifications';
import { bindServices } from '../../testing/serviceStage';
import { ZorvanBackHandler } from '../../ui/kit/input/ZorvanBackHandler';
import { AppAlerts } from './AppAlerts';
// Loaded only at its use, it would come later than the test waits.
import './AlertLayer';
import '../../services/alerts/AlertQueue';

const titles = () => screen.queryAllByTestId('popup_title').map((title) => title.textContent);

it("shows an alert over the operator's messages, which follow one after the other", async () => {
  bindFakePlatform();
  await speakEnglish();
  bindFakeAdapters({ getCAPMessage: async ({ id }) => ({ id, infos: [capInfo()] }) });
  const notify = scriptNotifications();
  const configuration = new Configuration();
  Object.defineProperty(configuration, 'easEnabled', { value: true });
  const services = { eas: new EAS(), popupNotifications: new PopupNotification() };
  bindServices({ ...services, configuration, language: { uiLanguage: 'en' } });
  for (const service of Object.values(services)) service.initialize();
  const message = (Title: string) =>
    notify({
      instanceId: Title,
      messageType: 'Popup',
      actionType: 'New',
      payload: encodeBase64(JSON.stringify({ en: { Title } })),
    });
  const beneath = vi.fn(() => true);
  onTestFinished(ZorvanBackHandler.addEventListener('hardwareBackPress', beneath).remove);

  message('First');
  notify({ instanceId: 'flood', actionType: 'New' });
  const { rerender } = renderWithModals(<AppAlerts isReady={false} />);
  await screen.findByText(/Move to higher ground/);
  expect(titles(), 'during the start').toEqual([]);
  rerender(<AppAlerts isReady />);
  message('Second');
  pressBack();
  expect(screen.getByTestId('alert_message')).toBeTruthy();

  Object.defineProperty(configuration, 'alertPreventClosingTimeout', { value: 0 });
  notify({ instanceId: 'flood', actionType: 'Update' });
  await waitFor(() => expect(screen.getByTestId('button_close').ariaDisabled).not.toBe('true'));
  pressBack();
  expect(screen.queryByTestId('alert_message')).toBeNull();
  expect(titles()).toEqual(['First']);
  fireEvent.click(screen.getByTestId('button_ok'));
  expect(titles()).toEqual(['Second']);

  rerender(<AppAlerts isReady={false} />);
  services.popupNotifications.dropPending();
  rerender(<AppAlerts isReady />);
  expect(titles(), 'after a sign-out').toEqual([]);
  expect(beneath).not.toHaveBeenCalled();
});
