// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { notSupported } from '../../../core/errors';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { PaymentError } from '../../../model/commerce/PaymentError';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { screen } from '../../../testing/render';
import { PurchaseFailure } from './PurchaseFailure';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  [
    'a code',
    new StripeError('No funds', 'card_declined', 'card_error', 'insufficient_funds'),
    /enough money on this card/,
  ],
  ['its own words alone', new PaymentError('Sem saldo', { orderId: '1' }), /^You can try again/],
  ['nothing, since it was not asked', notSupported('Buying that plan'), /^That isn’t possible here/],
])('tells why a plan was not paid where the provider gives %s', (_, error, told) => {
  renderWithModals(<PurchaseFailure error={error} onBack={() => {}} />);
  expect(screen.getByText(told)).toBeTruthy();
});
