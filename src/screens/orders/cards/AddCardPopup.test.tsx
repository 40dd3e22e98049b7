// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { AddCardPopup } from './AddCardPopup';

vi.mock('../../../platform/flags', async (original) => ({
  ...(await original<object>()),
  isAnyBrowser: false,
  isMouseAvailable: false,
}));

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  [PaymentMethodId.Stripe, /on a phone, a tablet or a computer/],
  [PaymentMethodId.Hyp, /on a phone, a tablet or a computer/],
  [PaymentMethodId.Adyen, /isn’t possible here/],
])('on a television, who wants to add a card to %s reads where that works, if anywhere', async (id, message) => {
  bindServices({ payment: { paymentMethod: getPaymentMethod(id) } });
  renderWithModals(<AddCardPopup onSuccess={() => {}} onError={() => {}} onCancel={() => {}} />, {});
  expect(await screen.findByText(message)).toBeTruthy();
});
