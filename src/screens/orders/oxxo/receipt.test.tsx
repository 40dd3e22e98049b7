// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { mw } from '../../../core/mw';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { OxxoReceiptPopup } from './OxxoReceiptPopup';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it('shows a number that no bars can be drawn of, and says "copied" only once it is', async () => {
  const { promise, delegate } = createDelegatedPromise<void>();
  const writeText = vi.fn((_text: string) => promise);
  vi.stubGlobal('navigator', Object.assign(Object.create(navigator), { clipboard: { writeText } }));
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY', timeFormat: 'HH:mm' } });
  Object.assign(mw, { customer: serviceWith({}), cms: { getOxxoPurchaseTermsDefinition: async () => null } });
  const receipt = { reference: '٧٧', expirationDate: new Date(), email: 'a@example.com', price: 9, currency: 'EUR' };
  renderWithModals(
    <>
      <DialogHost />
      <OxxoReceiptPopup receipt={receipt} onClose={vi.fn()} />
    </>,
  );
  expect(screen.getByTestId('barcode').textContent).toBe('٧٧');
  expect(await screen.findByText(/as soon as your payment has reached us/)).toBeTruthy();

  await act(async () => void fireEvent.click(screen.getByText('Copy number')));
  expect(writeText.mock.calls).toEqual([['٧٧']]);
  expect(screen.queryByText('Number copied')).toBeNull();
  await act(async () => delegate.resolve());
  expect(screen.getByText('Number copied')).toBeTruthy();
});
