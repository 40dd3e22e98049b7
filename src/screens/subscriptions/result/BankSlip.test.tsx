// @vitest-environment jsdom
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { BankSlip } from './BankSlip';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const slip = { reference: '34191.79001 01043', downloadUrl: '' };
const show = () => renderWithModals(<BankSlip slip={slip} subscriptionName="Main" actions={[]} />);

it('copies the number, and says so once it is done, and only for a while', async () => {
  vi.useFakeTimers();
  const { promise, delegate } = createDelegatedPromise<void>();
  const writeText = vi.fn((_text: string) => promise);
  vi.stubGlobal('navigator', Object.assign(Object.create(navigator), { clipboard: { writeText } }));
  show();
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: slip.reference })));
  expect(writeText.mock.calls).toEqual([[slip.reference]]);
  expect(screen.queryByText('Number copied')).toBeNull();
  await act(async () => delegate.resolve());
  expect(screen.getByText('Number copied')).toBeTruthy();
  await act(async () => void vi.advanceTimersByTime(5000));
  expect(screen.queryByText('Number copied')).toBeNull();
});

it('shows the number as text where nothing can be copied', () => {
  show();
  expect(screen.getByText(slip.reference)).toBeTruthy();
  expect(screen.queryByRole('button', { name: slip.reference })).toBeNull();
});
