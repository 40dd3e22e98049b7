import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { readEach } from '../../../core/wire';
import { isRecording, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { RecordingStatus, RecordingType } from '../../../model/recordings/recordingTypes';
import type { ContinueWatchingLimits } from '../../core/adapter/ViewingOperations';
import { setBookmark as setLocalBookmark } from '../../core/bookmarks';
import { fetchPositions } from '../catalogue/positions';
import { titleFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { QdxFeature } from '../protocol/vocabulary';

/** A title has its place with its purchase, and a recording with the other recordings. Programmes keep none. */
export function setBookmark(adapter: PellagonAdapter, media: MediaObject, seconds: number): Promise<void> {
  const { id } = media;
  return adapter.writer.send({ entry: `position in ${id}`, work: () => sendPosition(adapter, media, seconds) }, false);
}

async function sendPosition(adapter: PellagonAdapter, media: MediaObject, seconds: number): Promise<unknown> {
  const { id } = media;
  if (isRecording(media)) return (await adapter.openLibrary()).setBookmark(media, seconds);
  if (!isTitle(media)) throw new MWError(MWErrorType.NotImplemented, `A bookmark in a ${media.getType()}`);
  const purchaseId = await adapter.purchases.findPurchaseId(id);
  if (!purchaseId) throw new MWError(MWErrorType.PlaybackEntitlementIssue, `No active purchase of ${id}`);
  return adapter.commands.ask(command('vod_bookmark', media.vendor, id, purchaseId, Math.round(seconds)));
}

/** What has been bought or recorded, and begun. The service keeps no time of the last view, so the latest come first. */
export async function getContinueWatching(
  adapter: PellagonAdapter,
  { vods, pvr = 0 }: ContinueWatchingLimits,
): Promise<MediaObject[]> {
  const [titles, recordings] = await Promise.all([findBegunTitles(adapter), findBegunRecordings(adapter)]);
  return [...titles.slice(0, vods), ...recordings.slice(0, pvr)];
}

async function findBegunTitles(adapter: PellagonAdapter): Promise<MediaObject[]> {
  const titles = readEach(await adapter.purchases.getTitles(), 'purchases', (json) =>
    titleFromJson(json, adapter.configuration.ratingScale),
  );
  const positions = await fetchPositions(
    adapter,
    titles.map(({ id }) => id),
  );
  return compactMap(titles, (title) => {
    setLocalBookmark(title, positions.get(title.id) ?? 0);
    return title.bookmark > 0 && !title.isViewedCompletely ? title : undefined;
  });
}

/** Films go on also while the recordings are out of reach. */
async function findBegunRecordings(adapter: PellagonAdapter): Promise<MediaObject[]> {
  if (!adapter.entitlements.hasFeature(QdxFeature.NetworkRecordings)) return [];
  try {
    const status = [RecordingStatus.Recorded, RecordingStatus.Recording];
    const recordings = await adapter.getRecordings({ type: RecordingType.Single, status });
    return recordings.filter(({ bookmark = 0, isViewedCompletely }) => bookmark > 0 && !isViewedCompletely);
  } catch (error) {
    Log.warn('PellagonAdapter', 'Recordings to go on with can not be read', error);
    return [];
  }
}
