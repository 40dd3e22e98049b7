import { expect, it } from 'vitest';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { ContentObject } from '../../../model/media/ContentObject';
import { ProductType } from '../../../model/media/mediaTypes';
import { ProductObject } from '../../../model/media/ProductObject';
import { offerOf, payingWith } from '../../../testing/commerceRecords';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { registerPorts } from '../../../ui/frame/ports';
import { canStartByItself, isOfferable } from './offerRules';

const offers = [offerOf(5, 'EUR', PaymentMethodId.Stripe)];
const sale = { type: ProductType.TransactionBuy, isAvailableToBuy: true, offers };

it.each([
  { isPlayable: true, isBlocked: false, isPurchaseAllowed: false, offered: true, startsByItself: true },
  { isPlayable: true, isBlocked: true, isPurchaseAllowed: false, offered: true, startsByItself: false },
  { isPlayable: false, isBlocked: false, isPurchaseAllowed: true, offered: true, startsByItself: false },
  { isPlayable: false, isBlocked: false, isPurchaseAllowed: false, offered: false, startsByItself: false },
])('an episode that is $isPlayable playable, $isBlocked locked, $isPurchaseAllowed for sale', (facts) => {
  const payment = payingWith(PaymentMethodId.Stripe);
  bindFakeModelContext({ payment, configuration: { isPurchaseAllowed: facts.isPurchaseAllowed }, currentProfile: {} });
  registerPorts({ buy: async () => async () => true });
  const episode = Object.assign(numberedEpisode(1, 2), {
    contents: [new ContentObject('', [Object.assign(new ProductObject(''), sale)])],
    isPlayAllowed: () => facts.isPlayable,
    isBlocked: () => facts.isBlocked,
  });
  expect([isOfferable(episode), canStartByItself(episode)]).toEqual([facts.offered, facts.startsByItself]);
});
