import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { compactMap } from '../../../core/lists';
import { SECOND_MS } from '../../../core/time';
import { isRecording, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { ContinueWatchingLimits } from '../../core/adapter/ViewingOperations';
import { requestTo, withBody } from '../../core/http/JsonRequest';
import { fetchPositions, isWatchedCompletely } from '../catalogue/positions';
import { titleFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { RecordingEndpoints } from '../protocol/portalEndpoints';
import { requirePellagonSignIn } from '../requirePellagonSignIn';

/** A title has its place with its purchase, and a recording with the other recordings. Programmes keep none. */
export function setBookmark(adapter: PellagonAdapter, media: MediaObject, seconds: number): Promise<void> {
  const { id } = media;
  return adapter.writer.send({ entry: `position in ${id}`, work: () => sendPosition(adapter, media, seconds) });
}

async function sendPosition(adapter: PellagonAdapter, media: MediaObject, seconds: number): Promise<unknown> {
  const { id } = media;
  if (isRecording(media)) {
    const account = requirePellagonSignIn().getIdentity().id;
    const request = requestTo(RecordingEndpoints.modify_recording, { account, recordingId: id });
    return adapter.recordings.ask(withBody(request, { recordingId: id, bookmark: Math.round(seconds * SECOND_MS) }));
  }
  if (!isTitle(media)) throw new MWError(MWErrorType.NotImplemented, `A bookmark in a ${media.getType()}`);
  const purchaseId = await adapter.purchases.findPurchaseId(id);
  if (!purchaseId) throw new MWError(MWErrorType.PlaybackEntitlementIssue, `No active purchase of ${id}`);
  return adapter.commands.ask(command('vod_bookmark', media.vendor, id, purchaseId, Math.round(seconds)));
}

/** What has been bought and begun, the latest purchase first: the service keeps no time of the last view. */
export async function getContinueWatching(
  adapter: PellagonAdapter,
  { vods }: ContinueWatchingLimits,
): Promise<MediaObject[]> {
  const titles = (await adapter.purchases.getTitles()).map((json) =>
    titleFromJson(json, adapter.configuration.ratingScale),
  );
  const ids = titles.map(({ id }) => id);
  const positions = ids.length > 0 ? await fetchPositions(adapter, ids) : new Map<string, number>();
  const begun = compactMap(titles, (title) => {
    title.bookmark = positions.get(title.id) ?? 0;
    return title.bookmark > 0 && !isWatchedCompletely(title, title.bookmark) ? title : undefined;
  });
  return begun.slice(0, vods);
}
