// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { Diagnostics } from './Diagnostics';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

function show(diagnosticsOptionsPin: string): void {
  bindServices({
    configuration: { diagnosticsOptionsPin },
    cms: serviceWith({ getAppliedStylingName: () => 'plain' }),
  });
  renderWithModals(<Diagnostics />);
}
const press = (testID: string) => act(async () => void fireEvent.click(screen.getByTestId(testID)));
async function enter(code: string): Promise<void> {
  for (const digit of code) await press(`button_${digit}`);
}

it('opens for the operator’s code alone, and asks for it each time', async () => {
  show('2468');
  await press('button_diagnostics');
  await enter('1234');
  expect(screen.getByTestId('pin_title').textContent).toMatch(/isn’t right/);
  expect(screen.queryByText('plain')).toBeNull();
  await enter('2468');
  expect(screen.getByText('plain')).toBeTruthy();

  await press('button_diagnostics');
  expect(screen.queryByText('plain')).toBeNull();
  await press('button_diagnostics');
  expect(screen.getByTestId('pin_entry')).toBeTruthy();
});

it('is not offered where no code would open it', () => {
  show('');
  expect(screen.queryByTestId('button_diagnostics')).toBeNull();
});
