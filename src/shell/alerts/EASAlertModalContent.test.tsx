// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { loadAllTexts } from '../../i18n/translationLoader';
import { changeLanguage } from '../../i18n/uiLanguage';
import { asyncStorage } from '../../platform/asyncStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { capInfo } from '../../testing/alertRecords';
import { renderWithModals } from '../../testing/modalStage';
import { act, screen } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { EASAlertModalContent } from './EASAlertModalContent';

it('says what has happened before any texts are there, and in a language that has none', async () => {
  bindFakePlatform();
  bindServices({ language: {} });
  await asyncStorage.initialize();
  // English isn't loaded then, and can't stand in.
  await changeLanguage({ to: 'he' }, { loadTranslationOpts: { onlyLocalResources: true } });
  const info = { ...capInfo({ event: 'تحذير من الفيضانات' }), message: '', uiLanguage: 'ar', broadcastAudio: [] };
  renderWithModals(
    <EASAlertModalContent alert={{ id: 'flood', infos: [info] }} preventClosing={false} onClose={() => {}} />,
  );
  await act(async () => {});
  expect(screen.getByTestId('alert_message').textContent).toContain(info.event);
  await act(loadAllTexts);
  expect(screen.getByTestId('alert_message').textContent).toContain(info.event);
  expect(screen.getByText('התרעת חירום')).toBeTruthy();
});
