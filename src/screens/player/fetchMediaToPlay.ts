import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { doNothing } from '../../core/stableDefaults';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { isEvent, isSeries } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { waitForSaves } from '../../playback/onDemand/saveInTurn';
import { getFullMedia } from '../../services/media/mediaLookups';
import { findRecording } from './launcher/findDestination';

const SAVE_PATIENCE_MS = 3 * SECOND_MS;

/** A tile's record tells neither the viewer's right to it nor the bookmark. Of a series, the episode that is due plays. */
export async function fetchMediaToPlay(source: MediaObject): Promise<MediaObject> {
  await waitForBookmarks();
  const media = isSeries(source) ? await mw.catalog.getRecommendedEpisode(source) : source;
  if (!media) throw new MWError(MWErrorType.PlaybackSourceNotPlayable, 'The series has no episode');
  if (isSeries(source) && media.isPlayAllowed()) return media;
  if (!isEvent(media)) return getFullMedia(media);
  // What was recorded outlives the guide.
  return mw.catalog
    .getEventById(media.id)
    .catch(async (error) => (await findRecording(media)) ?? Promise.reject(error));
}

/** Who comes straight back must not be answered with the bookmark of the time before. */
export async function waitForBookmarks(): Promise<void> {
  // A playback saves its bookmark once it has stopped.
  const stop = mw.players.main.getBookmarkedPlayerRunningStopRequest()?.promise.catch(doNothing);
  await waitAtMost(SAVE_PATIENCE_MS, Promise.resolve(stop).then(waitForSaves));
}
