import { expect, it, vi } from 'vitest';
import { middlewareAtOperator } from '../../../operator/testing/middlewareAtOperator';
import { boProxy } from '../../backoffice/core/boProxy';
import { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import { getPaymentMethod } from '../../model/commerce/PaymentMethod';
import { PaymentMethodId, PaymentMethodType } from '../../model/commerce/paymentTypes';
import { getPlansOnOffer } from '../../model/commerce/planChoice';
import { SubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import { ScriptedApplicationStore } from '../../platform/fake/ScriptedApplicationStore';
import { platformServices } from '../../platform/platformServices';
import { SubscriptionPurchase } from '../../screens/subscriptions/purchase/SubscriptionPurchase';
import { failure } from '../../testing/failure';
import { ExternalSubscriptions } from './ExternalSubscriptions';

it('buys a plan in the application store, whose customer may turn back, and takes over what was bought there', async () => {
  await middlewareAtOperator({ paymentMethods: ['googleplay'] }, 'lapsed');
  const ask = vi.fn(() => false);
  const applicationStore = new ScriptedApplicationStore(undefined, ask);
  Object.assign(platformServices, { applicationStore });
  mw.subscriptions.external = new ExternalSubscriptions(applicationStore);
  await mw.subscriptions.external.initialize();
  await mw.payment.waitForMethods();
  mw.payment.paymentMethods = [getPaymentMethod(PaymentMethodId.GooglePlay)];

  async function open() {
    const onEnd = vi.fn();
    const purchase = new SubscriptionPurchase({
      returnRoute: AppRoutes.SettingsSubscriptions,
      confirmPayment: async () => {},
      onEnd,
    });
    await purchase.open({ subscriptionId: 'main' });
    return { purchase, onEnd };
  }
  const { purchase, onEnd } = await open();
  await purchase.restore();
  expect(purchase.getState()).toMatchObject({ step: 'failed', error: failure('ExternalSubscriptionIsOutdated') });
  purchase.goBack();
  const { products = [] } = purchase.getState().subscription ?? {};
  const { selected: product = expect.unreachable(), ...onOffer } = getPlansOnOffer(products, { productId: '203' });
  const choose = () => purchase.choosePlan({ product, ...onOffer });
  await choose();
  expect(purchase.getState().step).toBe('choosingPlan');
  ask.mockReturnValue(true);
  await choose();
  const held = (await boProxy.bo.getCurrentMainUserSubscriptions()).find((one) => one.isActive());
  expect(held).toMatchObject({ productId: '203', order: { price: 17.99 } });
  const outcome = {
    userSubscriptionId: held?.id,
    subscriptionStatus: SubscriptionStatus.Started,
    customerPaymentMethodType: PaymentMethodType.GoogleStore,
  };
  expect(onEnd).toHaveBeenCalledExactlyOnceWith(outcome);

  const again = await open();
  await again.purchase.restore();
  expect(again.onEnd).toHaveBeenCalledExactlyOnceWith(outcome);
});
