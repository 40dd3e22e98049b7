// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { AdyenResponseError } from '../../../model/commerce/gateways/adyenErrors';
import type { AdyenPaymentResponse } from '../../../model/commerce/gateways/adyenTypes';
import { AdyenPaymentResultCode } from '../../../model/commerce/gateways/adyenTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { AdyenForm } from './AdyenForm';
import { PaymentFormState } from './PaymentForm';

const { Authorised, Pending, Refused } = AdyenPaymentResultCode;
const { Idle, Success } = PaymentFormState;

/** What the provider's library asks PayPal's own for. */
interface PayPalButton {
  readonly fundingSource: string;
  onClick(data: object, actions: { reject(): void }): void;
  createOrder(): Promise<string>;
  onApprove(data: object, actions: object): void;
  onCancel(): void;
  onError(error: unknown): void;
}

const question: AdyenPaymentResponse = {
  resultCode: Pending,
  action: { type: 'sdk', paymentMethodType: 'paypal', paymentData: 'data', sdkData: { token: 'EC-1' } },
};
const refusal = new AdyenResponseError('', { resultCode: Refused });
const timeout = new MWError(MWErrorType.HttpTimeout);

const pay = vi.fn<() => Promise<AdyenPaymentResponse>>();
const confirm = vi.fn<() => Promise<AdyenPaymentResponse>>();
const task = {
  amount: { amount: 5, currency: 'EUR' },
  pay: async () => ({ adyen: { response: await pay() } }),
  confirm,
  finish: vi.fn(),
  abandon: vi.fn(),
};
const form = { onReady: vi.fn(), onValidityChange: vi.fn(), onStateChange: vi.fn(), onLeave: vi.fn() };
let drawn: PayPalButton | undefined;
let button: PayPalButton;

/** Answers the script that the provider's library asks for. */
async function openForm(): Promise<Element> {
  await act(async () => void renderWithModals(<AdyenForm task={task} {...form} />));
  return vi.waitUntil(() => document.querySelector('script[src^="https://www.paypal.com/"]'));
}

async function openButton(): Promise<void> {
  const script = await openForm();
  await act(async () => void script.dispatchEvent(new Event('load')));
  button = await vi.waitUntil(() => drawn);
}

/** As PayPal does it: whoever opens its window without getting an order reports that, and closes it. */
const press = () =>
  act(async () => {
    const reject = vi.fn();
    button.onClick({}, { reject });
    if (reject.mock.calls.length > 0) return;
    await button.createOrder().catch((error: unknown) => {
      button.onError(error);
      button.onCancel();
    });
  });

beforeEach(async () => {
  vi.resetAllMocks();
  Element.prototype.scrollIntoView = () => {};
  drawn = undefined;
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
  vi.stubGlobal('fetch', async () => new Response('{}'));
  vi.stubGlobal('paypal', {
    FUNDING: { PAYPAL: 'paypal', CREDIT: 'credit', PAYLATER: 'paylater', VENMO: 'venmo' },
    Buttons(asked: PayPalButton) {
      if (asked.fundingSource === 'paypal') drawn = asked;
      return { isEligible: () => false };
    },
  });
  const configuration = {
    clientKey: 'test_key',
    environment: 'http://provider.test/',
    countryCode: 'DE',
    paymentMethods: [{ type: 'paypal' }],
    storedPaymentMethods: [],
  };
  bindServices({ language: { uiLanguage: 'en' }, payment: { getAdyenConfiguration: async () => configuration } });
});

it('pays once', async () => {
  pay.mockResolvedValue(question);
  confirm.mockResolvedValue({ resultCode: Authorised });
  await openButton();
  await press();
  await act(async () => button.onApprove({ orderID: 'EC-1' }, {}));
  expect(confirm).toHaveBeenCalledExactlyOnceWith({ details: { orderID: 'EC-1' }, paymentData: 'data' });
  expect(task.finish).toHaveBeenCalledOnce();
  expect(form.onStateChange).toHaveBeenLastCalledWith(Success);
  // Its own button is the only one to pay by.
  expect(form.onValidityChange).not.toHaveBeenCalledWith(true);
  await press();
  expect(pay).toHaveBeenCalledOnce();
});

it.each([
  {
    what: 'is offered again after its window was closed',
    async end() {
      pay.mockResolvedValue(question);
      await press();
      await act(async () => button.onCancel());
    },
    told: [],
    isOpen: true,
  },
  {
    what: 'is offered again after its window was closed too early to show anything',
    async end() {
      let answer = (_: AdyenPaymentResponse) => {};
      pay.mockReturnValueOnce(
        new Promise((resolve) => {
          answer = resolve;
        }),
      );
      let order: Promise<string> | undefined;
      await act(async () => {
        order = button.createOrder().catch(() => 'none');
        button.onCancel();
      });
      // The order of the first window would open in the second one.
      await press();
      expect(pay).toHaveBeenCalledOnce();
      await act(async () => answer(question));
      expect(await order).toBe('none');
    },
    told: [],
    isOpen: true,
  },
  {
    what: 'is offered again after a refusal of the back office',
    async end() {
      pay.mockRejectedValueOnce(refusal);
      await press();
    },
    told: [[refusal]],
    isOpen: true,
  },
  {
    what: 'is offered again after a refusal of what was approved',
    async end() {
      pay.mockResolvedValue(question);
      confirm.mockRejectedValueOnce(refusal);
      await press();
      await act(async () => button.onApprove({}, {}));
    },
    told: [[refusal]],
    isOpen: true,
  },
  {
    what: 'takes nothing more after the first answer was lost',
    async end() {
      pay.mockRejectedValueOnce(timeout);
      await press();
    },
    told: [[timeout]],
    isOpen: false,
  },
  {
    what: 'takes nothing more after the answer to an approval was lost, whatever becomes of the window',
    async end() {
      pay.mockResolvedValue(question);
      confirm.mockRejectedValueOnce(timeout);
      await press();
      await act(async () => {
        button.onApprove({}, {});
        button.onCancel();
      });
      await act(async () => button.onCancel());
    },
    told: [[timeout]],
    isOpen: false,
  },
  {
    what: 'takes nothing more after it has failed itself, though its window still stands there',
    async end() {
      pay.mockResolvedValue(question);
      await press();
      await act(async () => button.onError(new Error('No connection')));
      await act(async () => button.onApprove({}, {}));
      expect(confirm).not.toHaveBeenCalled();
    },
    told: [[expect.any(Error)]],
    isOpen: false,
  },
])('PayPal $what', async ({ end, told, isOpen }) => {
  await openButton();
  await end();
  expect(task.abandon.mock.calls).toEqual(told);
  expect(task.finish).not.toHaveBeenCalled();
  expect(form.onStateChange).toHaveBeenLastCalledWith(isOpen ? Idle : PaymentFormState.Error);
  const triesBefore = pay.mock.calls.length;
  pay.mockResolvedValue(question);
  await press();
  expect(pay.mock.calls.length - triesBefore).toBe(isOpen ? 1 : 0);
});

it('says that PayPal can’t be reached, and that nothing was paid', async () => {
  vi.stubGlobal('paypal', undefined);
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await openForm();
  for (let attempt = 0; attempt < 3; attempt += 1) {
    const script = await vi.waitUntil(() => document.querySelector('script[src^="https://www.paypal.com/"]'));
    await act(async () => void script.dispatchEvent(new Event('error')));
    await act(() => vi.advanceTimersByTimeAsync(1100));
  }
  expect(screen.getByText('We couldn’t reach the payment service. Check your connection.')).toBeTruthy();
  expect(task.abandon).not.toHaveBeenCalled();
  vi.useRealTimers();
});
