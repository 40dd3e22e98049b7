// @vitest-environment jsdom
import type { ComponentProps } from 'react';
import { expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import type { PurchaseOutcome } from '../../../services/subscriptions/purchaseOutcome';
import { orderOf, planOf, userSubscriptionOf } from '../../../testing/commerceRecords';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import type { SubscriptionPurchaseDialog } from './SubscriptionPurchaseDialog';
import { subscribe } from './subscribe';

const tried = userSubscriptionOf({ product: planOf('7', []), order: orderOf(PaymentMethodId.Yuno) });

vi.mock('../../../services/subscriptions/purchaseOutcome', () => ({
  settlePurchase: async () => ({ kind: 'failed', plan: { userSubscription: tried }, error: {} }) as PurchaseOutcome,
}));
vi.mock('./SubscriptionPurchaseDialog', () => ({
  SubscriptionPurchaseDialog: ({ from }: ComponentProps<typeof SubscriptionPurchaseDialog>) =>
    'wish' in from && `Plan ${from.wish?.productId}`,
}));

it('begins another try with the plan whose payment was refused', async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: {}, language: {} });
  renderWithModals(<DialogHost />);
  await act(async () => void subscribe(tried.subscription, { userSubscriptionId: tried.id }));
  fireEvent.click(screen.getByTestId('button_stage_result'));
  expect(screen.getByText('Plan 7')).toBeTruthy();
});
