import { isErrorOfType, MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { recordsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import type { EventObject } from '../../../model/media/EventObject';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState, UpdateMediaParams } from '../../../model/media/mediaTypes';
import type { TitleObject } from '../../../model/media/TitleObject';
import { adapterContext } from '../../core/AdapterContext';
import type { MediaQuery } from '../../core/adapter/MediaOperations';
import { purchaseMedia } from '../account/purchaseMedia';
import { eventFromJson } from '../mappers/eventMapper';
import type { TitlePrice } from '../mappers/titleMapper';
import { findTrailerInJson, pricesFromJson, titleFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { fetchPositions, isWatchedCompletely } from './positions';

const TAG = 'PellagonAdapter';

export async function getEventById({ commands, guideFacts }: PellagonAdapter, id: string): Promise<EventObject> {
  return eventFromJson((await commands.ask(command('tv_event_details', id))).event, guideFacts);
}

/** With the viewer's right to it. What costs nothing has to be ordered all the same, and is so as soon as it is opened. */
export async function getTitleById(
  adapter: PellagonAdapter,
  id: string,
  { vendor, isPreview = false }: MediaQuery = {},
): Promise<TitleObject> {
  if (!vendor) throw new MWError(MWErrorType.InvalidParameter, 'Vendor id has to be defined');
  const { commands, configuration } = adapter;
  const [details, purchaseId, prices, positions, trailer] = await Promise.all([
    commands.ask(command('vod_media_details', id, vendor)),
    adapter.purchases.findPurchaseId(id),
    commands.ask(command('vod_media_prices', vendor, [id])).then(pricesFromJson),
    fetchPositions(adapter, [id]),
    findTrailer(adapter, id, vendor),
    adapterContext.payment.waitForMethods(),
  ]);
  const price = prices.get(id);
  const isEntitled = purchaseId !== undefined || (await becomesEntitled(adapter, { id, vendor, price, isPreview }));
  const state = isEntitled ? EntitlementState.Entitled : EntitlementState.Unknown;
  const title = titleFromJson(recordsOf(details.vodMedia)[0], configuration.ratingScale, { state, price });
  title.bookmark = positions.get(id) ?? 0;
  title.isViewedCompletely = isWatchedCompletely(title, title.bookmark);
  const own = trailer && findTrailerInJson(trailer, title);
  if (own) title.trailers = [own];
  return title;
}

/** Changes the record in place. */
export async function updateMedia(adapter: PellagonAdapter, media: MediaObject, what: UpdateMediaParams) {
  if (!isTitle(media)) throw notSupported(`${what} of a ${media.getType()}`);
  const { contents, entitlementState, bookmark, isViewedCompletely } = await getTitleById(adapter, media.id, media);
  Object.assign(
    media,
    what === UpdateMediaParams.EntitlementState ? { contents, entitlementState } : { bookmark, isViewedCompletely },
  );
}

interface Wanted {
  readonly id: string;
  readonly vendor: string;
  readonly price: TitlePrice | undefined;
  readonly isPreview: boolean;
}

async function becomesEntitled(adapter: PellagonAdapter, { id, vendor, price, isPreview }: Wanted): Promise<boolean> {
  if (price?.isPurchased) {
    // On another device, a moment ago.
    await adapter.purchases.refresh();
    return (await adapter.purchases.findPurchaseId(id)) !== undefined;
  }
  if (isPreview || price?.price?.amount !== 0) return false;
  try {
    await orderOnce(adapter, id, vendor);
    return true;
  } catch (error) {
    Log.error(TAG, 'Auto purchase of a free media failed - got error', error);
    return false;
  }
}

/** A page and the player may ask for the same title side by side. */
function orderOnce(adapter: PellagonAdapter, id: string, vendor: string): Promise<void> {
  const { freeOrders } = adapter;
  const order = freeOrders.get(id) ?? purchaseMedia(adapter, id, vendor).finally(() => freeOrders.delete(id));
  freeOrders.set(id, order);
  return order;
}

/** A film is no less worth showing without it. */
async function findTrailer({ commands }: PellagonAdapter, id: string, vendor: string) {
  try {
    return await commands.ask(command('vod_trailer_url', id, vendor));
  } catch (error) {
    if (!isErrorOfType(error, MWErrorType.UnknownError)) throw error;
    Log.warn(TAG, 'No trailer of', id, error);
    return undefined;
  }
}
