// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { OverrideInput } from './OverrideInput';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  { typed: '7.5', stored: [[7.5]] },
  { typed: 'seven', stored: [] },
  // It can't be stored, and would come back as nothing.
  { typed: '1e999', stored: [] },
])('stores $stored for "$typed" in the place of a number', async ({ typed, stored }) => {
  const onDone = vi.fn();
  renderWithModals(<OverrideInput name="UI.Limit" value={5} isSecret={false} onClose={() => {}} onDone={onDone} />);
  const input = screen.getByTestId('input_override').querySelector('input') ?? expect.unreachable('No input');
  fireEvent.change(input, { target: { value: typed } });
  await act(async () => void fireEvent.click(screen.getByTestId('button_ok')));
  expect(onDone.mock.calls).toEqual(stored);
});
