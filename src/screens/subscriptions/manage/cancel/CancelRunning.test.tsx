// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../../platform/fake/fakePlatform';
import * as cancellation from '../../../../services/subscriptions/cancellation';
import { userSubscriptionOf } from '../../../../testing/commerceRecords';
import { renderWithModals, speakEnglish } from '../../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../../testing/render';
import { bindServices, serviceWith } from '../../../../testing/serviceStage';
import { CancelRunning } from './CancelRunning';

it('gives back what the viewer has seen last, however long the question has stood open', async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' }, customer: serviceWith({}), language: {} });
  let amountToRefund = 5;
  let count = 0;
  vi.spyOn(cancellation, 'findRefund').mockImplementation(
    async () => ({ amountToRefund, currency: 'EUR', unsubscribePreviewToken: `${++count}` }) as never,
  );
  const cancel = vi.spyOn(cancellation, 'cancelRunningSubscription').mockResolvedValue();
  const held = userSubscriptionOf({ revoked: true });
  const onEnd = vi.fn();
  renderWithModals(<CancelRunning held={held} onEnd={onEnd} />);
  const press = () =>
    act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Cancel subscription' })));
  await screen.findByText(/€5\.00 back/);
  amountToRefund = 4;
  await press();
  expect(cancel).not.toHaveBeenCalled();
  expect(screen.getByText(/€4\.00 back/)).toBeTruthy();
  await press();
  expect(cancel).toHaveBeenCalledExactlyOnceWith(held, expect.objectContaining({ unsubscribePreviewToken: '3' }));
  expect(onEnd).toHaveBeenCalledExactlyOnceWith(true);
});
