// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { subscriptionOf } from '../../../testing/commerceRecords';
import { speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, render, screen, waitFor } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { FormButton } from '../../../ui/kit/buttons/FormButton';
import { FocusLayerManager } from '../../../ui/kit/focus/FocusParent';
import { SubscriptionTile } from './SubscriptionTile';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it('sells nothing before it is known what a gift or another attempt has come to', async () => {
  const configuration = { purchaseFlowType: PurchaseFlowType.Full, subscriptionPurchasesEnabled: true };
  bindServices({ configuration, payment: { paymentsEnabled: true } });
  // As while the service is down.
  const update = vi.fn(async () => {});
  const overview = { subscription: subscriptionOf() };
  const { rerender } = render(<SubscriptionTile overview={overview} update={update} isOutdated />);
  const offered = () => screen.getAllByRole('button').map(({ textContent }) => textContent);

  expect(offered()).toEqual(['Try again']);
  await act(async () => void fireEvent.click(screen.getByRole('button')));
  expect(update).toHaveBeenCalledOnce();
  rerender(<SubscriptionTile overview={overview} update={update} />);
  expect(offered()).toEqual(['Try again']);
  rerender(<SubscriptionTile overview={{ ...overview }} update={update} />);
  expect(offered()).toEqual(['Choose a plan']);

  rerender(<SubscriptionTile overview={overview} update={update} isOutdated />);
  fireEvent.click(screen.getByRole('button'));
  // Read before the attempt has ended, by whoever came back from the bank's application.
  rerender(<SubscriptionTile overview={{ ...overview }} update={update} />);
  await act(async () => {});
  expect(offered()).toEqual(['Try again']);
});

it('has the focus at first, before what stands above it', async () => {
  render(
    <FocusLayerManager>
      <FormButton testID="button_cards" text="Payment cards" onPress={() => {}} />
      <SubscriptionTile overview={{ subscription: subscriptionOf() }} update={async () => {}} isOutdated />
    </FocusLayerManager>,
  );
  const getFocusedId = () => document.querySelector<HTMLElement>('[data-focused]')?.dataset.testid;
  await waitFor(() => expect(getFocusedId()).toBe('button_retry'));
});
