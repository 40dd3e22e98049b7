import { isServiceAway } from '../../backoffice/core/errorKinds';
import { AppRoutes } from '../../core/AppRoutes';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import type { CustomerPaymentMethod } from '../../model/commerce/CustomerPaymentMethod';
import type { OrderObject } from '../../model/commerce/OrderObject';
import { PaymentError } from '../../model/commerce/PaymentError';
import { removeSecondaryPaymentMethods } from '../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../model/commerce/paymentTypes';
import type { ChosenPlan, PlanPayment } from '../../model/commerce/planChoice';
import { findWayToStart } from '../../model/commerce/planChoice';
import type { SubscriptionObject } from '../../model/commerce/SubscriptionObject';
import type { PaymentAction, SubscriptionStartPayment } from '../../model/commerce/subscriptionPayments';
import { SubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import { PurchaseFlowType } from '../../platform/appConfig';
import { createStripeCheckoutPaymentMethod, getPaymentReturnUrl } from '../payment/checkoutReturn';
import { leaveForPage } from '../payment/leaveForPage';
import { CHARGED_MS, waitForActivation } from './activationWait';
import { isSubscriptionPurchaseAllowed } from './permissions';
import { getSubscriptionById } from './plans';
import {
  cancelSubscriptionByOrderId,
  startFreeSubscription,
  startSubscription,
  startSubscriptionUsingVoucher,
} from './purchases';
import { settlePayment } from './settlePayment';

const TAG = 'SubscriptionPurchase';

/** Of which the provider keeps cards that a subscription can be started with. */
const CARD_METHODS: readonly PaymentMethodId[] = [PaymentMethodId.Stripe, PaymentMethodId.Hyp];

export type SubscriptionPurchaseStep =
  | 'loading'
  /** Subscriptions are bought elsewhere. */
  | 'explaining'
  | 'choosingPlan'
  | 'choosingCard'
  /** Money may be under way, so there is no way out. */
  | 'starting'
  /** Paid, perhaps. The back office will know. */
  | 'settling'
  | 'started'
  | 'failed';

export interface SubscriptionPurchaseState {
  readonly step: SubscriptionPurchaseStep;
  readonly subscription?: SubscriptionObject;
  readonly choice?: ChosenPlan;
  readonly payment?: PlanPayment;
  readonly cards: readonly CustomerPaymentMethod[];
  readonly error?: unknown;
}

/**
 * One purchase of a plan, from the list of plans to the running subscription, whether anybody looks or not. Each press
 * makes one order at most.
 */
export class SubscriptionPurchase {
  private readonly changes = new EventEmitter<{ changed: [] }>();
  private state: SubscriptionPurchaseState = { step: 'loading', cards: [] };

  constructor(
    private readonly subscriptionId: string,
    /** For a bank that wants the viewer's word. */
    private readonly confirmPayment: (action: PaymentAction) => Promise<void>,
    /** True: it runs, or is being settled. */
    private readonly onEnd: (isBought: boolean) => void,
  ) {}

  readonly subscribe = (listener: () => void) => this.changes.on('changed', listener);
  readonly getState = () => this.state;

  async open(): Promise<void> {
    if (mw.configuration.purchaseFlowType === PurchaseFlowType.Message) {
      this.change({ step: 'explaining' });
      return;
    }
    this.change({ step: 'loading' });
    try {
      const subscription = await getSubscriptionById(this.subscriptionId);
      if (!isSubscriptionPurchaseAllowed() || subscription.products.length === 0) throw notForSale();
      this.change({ step: 'choosingPlan', subscription });
    } catch (error) {
      this.fail(error);
    }
  }

  /** What costs nothing begins at once. */
  readonly choosePlan = async (choice: ChosenPlan): Promise<void> => {
    if (this.state.step !== 'choosingPlan') return;
    const way = findWayToStart(choice, removeSecondaryPaymentMethods(mw.payment.paymentMethods));
    const { id: productId } = choice.product;
    switch (way?.kind) {
      case 'gift':
        return this.start(() => startSubscriptionUsingVoucher(way.code));
      case 'free':
        return this.start(() => startFreeSubscription({ productId, currency: choice.currency }));
      case 'paid': {
        const [payment] = way.payments;
        if (CARD_METHODS.includes(payment.method.id)) return this.askForCard(choice, payment);
      }
    }
    this.fail(notForSale());
  };

  /** On the provider's own page, which returns to the subscriptions. */
  readonly payElsewhere = async (): Promise<void> => {
    const { step, choice, payment } = this.state;
    if (step !== 'choosingCard' || !choice || !payment) return;
    this.change({ step: 'starting' });
    try {
      const returnUrl = getPaymentReturnUrl({}, AppRoutes.SettingsSubscriptions);
      const customerPaymentMethod = await createStripeCheckoutPaymentMethod(returnUrl);
      const order = await createOrder(choice, payment);
      const { checkoutUrl = '' } = await startSubscription({
        order,
        customerPaymentMethod,
        voucherCode: payment.voucherCode,
      });
      await leaveForPage(checkoutUrl);
      this.change({ step: 'choosingPlan' });
      await cancelSubscriptionByOrderId(order.id).catch((error: unknown) =>
        Log.warn(TAG, `Order ${order.id} stays, which may have been paid`, error),
      );
    } catch (error) {
      this.fail(error);
    }
  };

  readonly pay = async (customerPaymentMethod: CustomerPaymentMethod): Promise<void> => {
    const { step, choice, payment } = this.state;
    if (step !== 'choosingCard' || !choice || !payment) return;
    const { voucherCode } = payment;
    await this.start(async () => {
      const order = await createOrder(choice, payment);
      let started: SubscriptionStartPayment;
      try {
        started = await startSubscription({ order, customerPaymentMethod, voucherCode });
      } catch (error) {
        // The answer may have been lost, and not the money.
        if (!isServiceAway(error)) throw error;
        Log.warn(TAG, `Nobody knows what became of order ${order.id}`, error);
        return undefined;
      }
      return (await this.settle(started)) ? started : undefined;
    });
  };

  /** One step, or out of it. */
  readonly goBack = (): void => {
    const { step, subscription } = this.state;
    if (step === 'starting') return;
    if (subscription && (step === 'choosingCard' || step === 'failed')) {
      this.change({ step: 'choosingPlan' });
    } else {
      this.onEnd(step === 'started' || step === 'settling');
    }
  };

  private async askForCard(choice: ChosenPlan, payment: PlanPayment): Promise<void> {
    this.change({ step: 'loading', choice, payment });
    try {
      this.change({ cards: await mw.payment.getCustomerCreditCards(), step: 'choosingCard' });
    } catch (error) {
      this.fail(error);
    }
  }

  private async start(order: () => Promise<SubscriptionStartPayment | undefined>): Promise<void> {
    this.change({ step: 'starting' });
    try {
      const started = await order();
      if (!started) return this.change({ step: 'settling' });
      if (started.subscriptionStatus === SubscriptionStatus.Error) {
        throw new MWError(MWErrorType.TransactionFailed, `Subscription ${started.userSubscriptionId} was not started`);
      }
      this.change({ step: 'started' });
    } catch (error) {
      this.fail(error);
    }
  }

  /** Answers false where nobody knows yet, and rejects only where the money was refused. */
  private async settle({ userSubscriptionId }: SubscriptionStartPayment): Promise<boolean> {
    await settlePayment(userSubscriptionId, this.confirmPayment).catch((error: unknown) =>
      Log.error(TAG, 'error finalizing subscription payment', error),
    );
    await delay(CHARGED_MS);
    try {
      await waitForActivation(userSubscriptionId);
      return true;
    } catch (error) {
      if (error instanceof PaymentError) throw error;
      Log.warn(TAG, `Subscription ${userSubscriptionId} is not active yet`, error);
      return false;
    }
  }

  private fail(error: unknown): void {
    Log.error(TAG, 'error starting a subscription plan:', MWError.fromUnknown(error).toString());
    this.change({ step: 'failed', error });
  }

  private change(changes: Partial<SubscriptionPurchaseState>): void {
    this.state = { ...this.state, ...changes };
    this.changes.notify('changed');
  }
}

async function createOrder(choice: ChosenPlan, { method, offer }: PlanPayment): Promise<OrderObject> {
  return mw.payment.createOrder({
    productId: choice.product.id,
    offeredPrice: offer.price,
    currency: offer.currency ?? choice.currency,
    paymentMethodId: method.id,
  });
}

function notForSale(): MWError {
  return notSupported('Buying that plan on this device');
}
