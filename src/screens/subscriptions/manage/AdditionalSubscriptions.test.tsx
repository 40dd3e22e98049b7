// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import * as overviews from '../../../services/subscriptions/overview';
import { subscriptionOf } from '../../../testing/commerceRecords';
import { speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, render, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { AdditionalSubscriptions } from './AdditionalSubscriptions';

it('sells nothing after a gift before it is known what the account has by it', async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  const configuration = { purchaseFlowType: PurchaseFlowType.Full, subscriptionPurchasesEnabled: true };
  bindServices({ configuration, payment: { paymentsEnabled: true } });
  vi.spyOn(overviews, 'fetchAdditionalSubscriptionOverviews')
    .mockResolvedValueOnce([{ subscription: subscriptionOf() }])
    .mockReturnValueOnce(new Promise(() => {}));
  const { rerender } = render(<AdditionalSubscriptions giftCount={0} />);
  await act(async () => void fireEvent.click(screen.getByRole('button')));
  expect(screen.getByRole('button').textContent).toBe('Choose a plan');
  rerender(<AdditionalSubscriptions giftCount={1} />);
  expect(screen.queryByRole('button')).toBeNull();
});
