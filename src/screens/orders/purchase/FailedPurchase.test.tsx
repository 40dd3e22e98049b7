// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { doNothing } from '../../../core/stableDefaults';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { PaymentError } from '../../../model/commerce/PaymentError';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, screen } from '../../../testing/render';
import { IconType } from '../../../ui/kit/icon/IconType';
import { FailedPurchase } from './FailedPurchase';

const { Stripe, Billing } = PaymentMethodId;
const outage = new StripeError('No answer', undefined, 'api_error');

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  ['a provider that is out of reach', new PaymentError('', { orderId: '1' }, outage), Stripe, 'Close Try again'],
  ['a payment by card that the back office has refused', new MWError(MWErrorType.TransactionFailed), Stripe, 'Close'],
  ['the spending limit', new MWError(MWErrorType.PurchaseExpenditureLimitReached), Billing, 'OK'],
  ['another refusal by the bill', new MWError(MWErrorType.OrderInvalidState), Billing, 'OK', false],
  ['what nobody can pay for here', notSupported('Paying'), undefined, 'OK', false],
])('offers another try only where it may help: %s', async (_which, error, methodId, buttons, hasIcon = true) => {
  const media = new TitleObject('film', 'Film');
  const props = { media, error, methodId, onRetry: doNothing, onClose: doNothing };
  await act(async () => void renderWithModals(<FailedPurchase {...props} />));
  expect(screen.getAllByTestId(/^button_/).map(({ textContent }) => textContent)).toEqual(buttons.split(/ (?=T)/));
  const icon = document.querySelector('[data-icon]')?.getAttribute('data-icon');
  expect(icon).toBe(hasIcon ? IconType.ErrorEntitlement : undefined);
});
