import { idOf, recordsOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import type { Pages } from '../../../core/pages';
import type { MediaObject } from '../../../model/media/MediaObject';
import { OwnedSource } from '../../core/adapter/PurchaseOperations';
import { assetsOfPage } from '../catalogue/assetsOfPage';
import { Vrx8SortOrder } from '../protocol/vocabulary';
import * as shop from '../requests/shop';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const LATEST_FIRST = `availableFrom,${Vrx8SortOrder.Descending}`;

/** A page lacks the titles that the catalogue doesn't have any more. */
export async function* getOwned(
  adapter: Vrx8CatalogAdapter,
  pageSize: number,
  source: OwnedSource,
): Pages<MediaObject> {
  const assetAccessType = source === OwnedSource.All ? undefined : source;
  for (let page = 1; ; page++) {
    const request = shop.getOwned({ page, size: pageSize, sort: LATEST_FIRST, assetAccessType });
    const items = recordsOf(assetsOfPage(await adapter.vrx8Requester.sendRequest(request)));
    const ids = compactMap(items, ({ assetUid }) => idOf(assetUid) || undefined);
    const media = ids.length > 0 ? await adapter.getMediaByIds(ids) : [];
    if (items.length < pageSize) return media;
    yield media;
  }
}
