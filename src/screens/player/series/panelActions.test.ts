import { expect, it, vi } from 'vitest';
import type { Translate } from '../../../i18n/i18n';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { ContentObject } from '../../../model/media/ContentObject';
import { EntitlementState, ProductType } from '../../../model/media/mediaTypes';
import { ProductObject } from '../../../model/media/ProductObject';
import { offerOf, payingWith } from '../../../testing/commerceRecords';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { registerPorts } from '../../../ui/frame/ports';
import { getTitleActions } from './panelActions';

const offers = [offerOf(5, 'EUR', PaymentMethodId.Stripe)];
const product = Object.assign(new ProductObject(''), { type: ProductType.TransactionBuy, offers });
const playing = numberedEpisode(1, 1);

it.each([
  { number: 1, isPlayable: true, texts: [] },
  { number: 2, isPlayable: true, texts: ['zapper.watch'] },
  { number: 2, isAvailableToBuy: true, texts: ['payments.buyWithPrice'] },
  { number: 2, isAvailableToBuy: true, isAnonymous: true, texts: [] },
  { number: 2, entitlementState: EntitlementState.EntitlementInProgress, texts: ['payments.inProgress'] },
])('episode $number beside the first, which plays: $texts', ({ number, texts, ...facts }) => {
  const { isPlayable = false, isAnonymous = false, isAvailableToBuy = false, entitlementState } = facts;
  const payment = payingWith(PaymentMethodId.Stripe);
  bindFakeModelContext({ payment, isAnonymous, configuration: { isPurchaseAllowed: true }, currentProfile: {} });
  registerPorts({ buy: async () => async () => true });
  const title = Object.assign(numberedEpisode(1, number), {
    contents: [new ContentObject('', [Object.assign(product, { isAvailableToBuy })])],
    isPlayAllowed: () => isPlayable,
    entitlementState,
  });
  const act = vi.fn();
  const handlers = { onWatch: act, onBuyPress: act, onRentPress: act, onBingeBack: act };
  const t: Translate = (key) => key;
  const actions = getTitleActions(title, playing, handlers, t);
  expect(actions.map(({ text }) => text)).toEqual(texts);
  for (const { onPress } of actions) onPress?.();
  expect(act.mock.calls.flat().every((subject) => subject === title)).toBe(true);
});
