import type { Purchase, PurchaseResult } from '../../backoffice/core/adapter/PurchaseOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { SpecialFilter } from '../../model/catalog/ContentFilter';
import type { PurchaseMethod } from '../../model/commerce/paymentTypes';
import { EventObject } from '../../model/media/EventObject';
import { isEvent } from '../../model/media/guards';
import type { EPGWork } from '../epg/EPGWork';
import type { Catalog } from './Catalog';
import type { ContentCache } from './ContentCache';
import { CatalogEvent } from './catalogEvents';

const OWNED = [SpecialFilter.RentedAssets, SpecialFilter.BoughtAssets, SpecialFilter.BoughtAndRentedAssets];

interface AffectedCaches {
  readonly guide: EPGWork;
  refreshLineup(): Promise<void>;
  /** What the customer has a right to may have changed. */
  announce(): void;
}

export function announceOwnedAssets(catalog: Catalog, cache: ContentCache): void {
  for (const list of OWNED) cache.removeSpecialContent(list);
  // By these, whatever is listed anywhere knows that it is no longer for sale.
  catalog.refreshProducts().catch((error) => Log.error('Catalog', "The customer's products stay as they were", error));
  catalog.notify(CatalogEvent.OwnedAssetsChanged);
}

/** Buys, and takes out of the caches what that has made untrue. */
export async function purchase(
  method: PurchaseMethod,
  params: Purchase,
  { guide, refreshLineup, announce }: AffectedCaches,
): Promise<PurchaseResult> {
  const media = 'media' in params ? params.media : undefined;
  const ppvEvent = isEvent(media) && media.isPPV ? media : undefined;
  try {
    const result = await boProxy.bo.purchase(method, params).catch((error: unknown) => {
      // Only the answer may have been lost. What is paid may be on its way, and can't be bought meanwhile.
      announce();
      throw error;
    });
    const inGuide = ppvEvent && guide.findCachedEvent(ppvEvent.id, ppvEvent.channelId);
    const bought = result.result;
    // Whoever reads the event again is told by the guide who sells it.
    if (inGuide && bought instanceof EventObject) inGuide.products = bought.products;
    announce();
    if (result.needToRefreshChannels) {
      await refreshLineup().catch((error) => {
        Log.error('Catalog', 'purchase: refresh channels failed', error);
        throw new MWError(MWErrorType.RefreshChannelListFailed).setUnderlyingError(error);
      });
    }
    if (inGuide) guide.eventPPVUpdateManager.requestUpdate([inGuide]);
    return result;
  } finally {
    if (ppvEvent) guide.eventPPVUpdateManager.resetStateForEvent(ppvEvent);
  }
}
