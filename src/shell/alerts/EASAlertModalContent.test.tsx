// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { loadAllTexts } from '../../i18n/translationLoader';
import { changeLanguage } from '../../i18n/uiLanguage';
import { asyncStorage } from '../../platform/asyncStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { capInfo } from '../../testing/alertRecords';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, screen } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { focusManager } from '../../ui/kit/focus/FocusManager';
import { EASAlertModal } from './EASAlertModal';
import { EASAlertModalContent } from './EASAlertModalContent';

it('says what has happened before any texts are there, and in a language that has none', async () => {
  bindFakePlatform();
  bindServices({ language: {} });
  await asyncStorage.initialize();
  // English isn't loaded then, and can't stand in.
  await changeLanguage({ to: 'he' }, { loadTranslationOpts: { onlyLocalResources: true } });
  const info = { ...capInfo({ event: 'تحذير من الفيضانات' }), message: '', uiLanguage: 'ar', broadcastAudio: [] };
  renderWithModals(<EASAlertModalContent alert={{ id: 'flood', infos: [info] }} lockedS={0} onClose={() => {}} />);
  await act(async () => {});
  expect(screen.getByTestId('alert_message').textContent).toContain(info.event);
  await act(loadAllTexts);
  expect(screen.getByTestId('alert_message').textContent).toContain(info.event);
  expect(screen.getByText('התרעת חירום')).toBeTruthy();
});

it('says of the next page, in its own language, which one that is', async () => {
  bindFakePlatform();
  await speakEnglish();
  const infos = ['en', 'es', 'ar'].map((uiLanguage) => ({ ...capInfo(), message: '', uiLanguage, broadcastAudio: [] }));
  renderWithModals(<EASAlertModal alert={{ id: 'flood', infos }} lockedS={0} onClose={() => {}} />);
  await act(async () => {});
  const announcement = 'La página siguiente está en español';
  await screen.findByText(announcement);
  await act(async () => void focusManager.press());
  expect(screen.queryByText(announcement)).toBeNull();
  expect(screen.queryByText(/next page/)).toBeNull();
});

it.each([
  { lockedS: 0, focused: 'button_close' },
  { lockedS: 15, focused: 'button_icon_arrow_left_thin' },
])('goes on from the arrow that has led to the last page (locked for $lockedS s)', async ({ lockedS, focused }) => {
  bindFakePlatform();
  await speakEnglish();
  const infos = ['en', 'he'].map((uiLanguage) => ({ ...capInfo(), message: '', uiLanguage, broadcastAudio: [] }));
  const alert = { id: 'flood', infos };
  renderWithModals(<EASAlertModal alert={alert} lockedS={lockedS} onClose={() => {}} />);
  await act(async () => {});
  const getFocusedId = () => document.querySelector<HTMLElement>('[data-focused="true"]')?.dataset.testid;
  expect(getFocusedId()).toBe('button_icon_arrow_right_thin');
  await act(async () => void focusManager.press());
  expect(getFocusedId()).toBe(focused);
});
