import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { inGroups } from '../../../core/inGroups';
import { idOf, textOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { Log } from '../../../core/log';
import { readUntil } from '../../../core/readUntil';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId, PurchaseMethod } from '../../../model/commerce/paymentTypes';
import { isTitle } from '../../../model/media/guards';
import { EntitlementState } from '../../../model/media/mediaTypes';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { Purchase, PurchaseResult } from '../../core/adapter/PurchaseOperations';
import { mayBeDone } from '../../core/errorKinds';
import { isSoldAlone, pricesFromJson, titleFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command, MOST_IDS } from '../protocol/commands';
import { askEach } from '../transport/askEach';
import { purchaseMedia } from './purchaseMedia';

export async function getPaymentMethods(): Promise<PaymentMethod[]> {
  return [getPaymentMethod(PaymentMethodId.Billing)];
}

/** A title is its own product, and has one price. */
export async function purchase(
  adapter: PellagonAdapter,
  method: PurchaseMethod,
  what: Purchase,
): Promise<PurchaseResult> {
  if (method !== PurchaseMethod.Billing) throw invalid(`Purchase method ${method} is not supported`);
  const { productId, media } = { productId: undefined, media: undefined, ...what };
  if (!productId) throw invalid('Missing productId');
  if (!isTitle(media)) throw invalid('Invalid media type');
  const { id, vendor } = media;
  const doubt = await purchaseMedia(adapter, id, vendor).catch((error: unknown) => {
    if (mayBeDone(error)) return error;
    throw error;
  });
  await waitUntilListed(adapter, id, doubt);
  // Only the purchase decides over its success.
  const result = await adapter.getTitleById(id, { vendor }).catch((error: unknown) => {
    Log.error('PellagonAdapter', 'What was bought could not be read', error);
    return media;
  });
  return { productId, result };
}

/** Until it is among the purchases, which may take some seconds, a film neither plays nor counts as bought. */
async function waitUntilListed({ purchases }: PellagonAdapter, id: string, doubt?: unknown): Promise<void> {
  const log = (error: unknown) => Log.warn('PellagonAdapter', 'What has been bought can not be read', error);
  const look = () => purchases.findPurchaseId(id).catch(log);
  const purchaseId = (await look()) ?? (await readUntil(Boolean, () => purchases.refresh().then(look, log)));
  if (!purchaseId) {
    throw new MWError(MWErrorType.TransactionNotFinalized, `${id} is not listed yet`).setUnderlyingError(doubt);
  }
}

/** Without what was free. */
export async function getOwned({ purchases, commands, configuration }: PellagonAdapter): Promise<TitleObject[]> {
  const bought = await purchases.getTitles();
  const questions = unique(bought.map(({ vendor }) => textOf(vendor))).flatMap((vendor) => {
    const ids = bought.filter((title) => title.vendor === vendor).map(({ id }) => idOf(id));
    return inGroups(ids, MOST_IDS).map((group) => command('vod_media_prices', vendor, group));
  });
  const prices = await askEach(questions, async (question) => [...pricesFromJson(await commands.ask(question))]);
  const priceOf = new Map(prices.flat());
  return bought.flatMap((json) => {
    const price = priceOf.get(idOf(json.id));
    if (!price || !isSoldAlone(price) || price.price?.amount === 0) return [];
    return titleFromJson(json, configuration.ratingScale, { state: EntitlementState.Entitled, price });
  });
}

function invalid(message: string): MWError {
  return new MWError(MWErrorType.InvalidParameter, message);
}
