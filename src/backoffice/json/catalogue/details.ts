/*
 * Reads single events, titles, sport events and live events by id and completes them for a details
 * view. Where the viewer's access matters, it is requested together with the asset, and a failure
 * of either rejects. The raw asset is then mapped, and bookmark and trailers are written into the
 * resulting object. Those extras, like the live flag, are optional: their failures are logged and
 * the object is returned without them.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, idOf, recordsOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { readEach } from '../../../core/wire';
import type { EventObject } from '../../../model/media/EventObject';
import type { LiveEventObject } from '../../../model/media/LiveEventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { OnDemandObject } from '../../../model/media/OnDemandObject';
import type { Product } from '../../../model/media/Product';
import type { SportEventObject } from '../../../model/media/SportEventObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { adapterContext } from '../../core/AdapterContext';
import { rateTrailers } from '../../core/rateTrailers';
import { eventFromJson } from '../mappers/EventMapper';
import { liveEventFromJson } from '../mappers/LiveEventMapper';
import { sportEventFromJson } from '../mappers/SportEventMapper';
import { titleFromJson } from '../mappers/TitleMapper';
import { Vrx8AccessStatus, Vrx8AssetType } from '../protocol/vocabulary';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { fetchAsset, fetchAssets } from './assets';
import { getAdultHeaders } from './query';

export { getAssetAccess, updateMedia, updateMediaEntitlementState } from './access';

const TAG = 'Vrx8CatalogAdapter';
/** As a trailer is for everybody, also where the back office knows of no right to it. */
const FREE = { status: Vrx8AccessStatus.Available };

/**
 * Asks for no access here, and for a bookmark only if the event has hasTstv set.
 */
export async function getEventById(adapter: Vrx8CatalogAdapter, id: string): Promise<EventObject> {
  const event = eventFromJson(await fetchAsset(adapter, id));
  if (event.hasTstv) await addBookmark(adapter, event);
  return event;
}

export async function getTitleById(
  adapter: Vrx8CatalogAdapter,
  id: string,
  soldBy?: Promise<readonly Product[] | undefined>,
): Promise<TitleObject> {
  // All three are awaited together, so one rejection fails the title. The caller has already
  // started soldBy; if it is left out, Promise.all passes the undefined through as the products.
  const [asset, access, products] = await Promise.all([fetchAsset(adapter, id), adapter.getAssetAccess(id), soldBy]);
  // The type is known only once the asset is here, so access has been asked for by then even for a
  // trailer, whose answer is then replaced by FREE.
  const assetAccess = fieldsOf(asset).assetType === Vrx8AssetType.Trailer ? FREE : access;
  return addBookmarkAndTrailers(adapter, titleFromJson(asset, { assetAccess, products }), asset);
}

export async function getSportEventById(adapter: Vrx8CatalogAdapter, id: string): Promise<SportEventObject> {
  const [asset, assetAccess] = await Promise.all([fetchAsset(adapter, id), adapter.getAssetAccess(id)]);
  return addBookmarkAndTrailers(adapter, sportEventFromJson(asset, { assetAccess }), asset);
}

/**
 * Only the asset and the access can make this reject, as findLiveFlag turns its failures into
 * undefined. No bookmark or trailers are added.
 */
export async function getLiveEventById(adapter: Vrx8CatalogAdapter, id: string): Promise<LiveEventObject> {
  const [asset, assetAccess, isLive] = await Promise.all([
    fetchAsset(adapter, id),
    adapter.getAssetAccess(id),
    findLiveFlag(adapter, id),
  ]);
  return liveEventFromJson(asset, { isLive, assetAccess });
}

/**
 * Turns the raw trailer relation into full titles with a second request for the assets behind its
 * ids. Each trailer gets the id of the title it belongs to, which the mapper is not given.
 */
export async function getTrailersDetails(
  adapter: Vrx8CatalogAdapter,
  relation: unknown,
  parentId: string,
): Promise<TitleObject[]> {
  // An empty id becomes undefined here, so that it is dropped rather than asked for.
  const ids = compactMap(recordsOf(relation), ({ uid }) => idOf(uid) || undefined);
  return readEach(await fetchAssets(adapter, ids, getAdultHeaders()), 'trailers', (asset) => {
    const trailer = titleFromJson(asset, { assetAccess: FREE });
    trailer.parentId = parentId;
    return trailer;
  });
}

/** Never rejects: a film is better shown without its progress or its trailers than not at all. */
async function addBookmarkAndTrailers<Media extends OnDemandObject>(
  adapter: Vrx8CatalogAdapter,
  media: Media,
  asset: unknown,
): Promise<Media> {
  // Both write into the same media object and run side by side. Each handles its own failure, so a
  // missing bookmark does not cost the trailers, nor the other way round.
  await Promise.all([addBookmark(adapter, media), addTrailers(adapter, media, asset)]);
  return media;
}

/** Whoever starts a playback reads the bookmark anew, and hears of a failure then. */
function addBookmark(adapter: Vrx8CatalogAdapter, media: MediaObject): Promise<void> {
  return adapter.updateBookmark(media).catch((error) => Log.warn(TAG, 'No bookmark for', media.id, error));
}

/**
 * Takes the raw asset beside the mapped media, because the relation is read from the answer
 * itself.
 */
async function addTrailers(adapter: Vrx8CatalogAdapter, media: OnDemandObject, asset: unknown): Promise<void> {
  const { trailer } = fieldsOf(fieldsOf(asset).relations);
  try {
    // Without a relation no request is made, but rateTrailers still runs. If the request fails,
    // rateTrailers is skipped and media.trailers stays as the mapper left it.
    if (trailer) media.trailers = await adapter.getTrailersDetails(trailer, media.id);
    rateTrailers(media);
  } catch (error) {
    Log.warn(TAG, 'No trailers for', media.id, error);
  }
}

/**
 * Gives undefined, not false, when polling is switched off or the status can't be had, so that an
 * unknown state is not taken for "not live".
 */
async function findLiveFlag(adapter: Vrx8CatalogAdapter, id: string): Promise<boolean | undefined> {
  if (!adapterContext.settings.liveEventLiveTimeWindowPollingEnabled) return undefined;
  try {
    const status = (await adapter.getLiveEventsStatuses([id])).events.get(id);
    // Thrown only to reach the catch below, so that an answer without this id is logged and
    // handled like a failed request.
    if (!status) throw new MWError(MWErrorType.BOBadResponse, `No status for ${id}`);
    return status.isLive;
  } catch (error) {
    Log.error(TAG, 'Failed to get live events statuses - got error', error);
    return undefined;
  }
}
