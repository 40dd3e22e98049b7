// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { subscriptionOf } from '../../../testing/commerceRecords';
import { speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, render, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { SubscriptionTile } from './SubscriptionTile';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it('offers nothing again before it is known what an attempt has come to', async () => {
  bindServices({ configuration: {}, payment: {} });
  const actions = [{ key: 'redeem', text: 'Redeem a gift', run: async () => true }];
  // As while the service is down.
  const update = vi.fn(async () => {});
  const props = { update, otherActions: actions };
  const { rerender } = render(<SubscriptionTile {...props} overview={{ subscription: subscriptionOf() }} />);
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  const offered = () => screen.getAllByRole('button').map(({ textContent }) => textContent);

  await press('Redeem a gift');
  expect(offered()).toEqual(['Try again']);
  await press('Try again');
  expect(offered()).toEqual(['Try again']);
  expect(update).toHaveBeenCalledTimes(2);
  rerender(<SubscriptionTile {...props} overview={{ subscription: subscriptionOf() }} />);
  expect(offered()).toEqual(['Redeem a gift']);
});
