import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { isEvent, isSeries, isSportEvent, isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { waitForSaves } from '../../playback/onDemand/saveInTurn';

const SAVE_PATIENCE_MS = 3 * SECOND_MS;

/** A tile's record tells neither the viewer's right to it nor the bookmark. Of a series, the episode that is due plays. */
export async function fetchMediaToPlay(source: MediaObject): Promise<MediaObject> {
  // Who comes straight back must not be answered with the bookmark of the time before.
  await waitAtMost(SAVE_PATIENCE_MS, waitForSaves());
  const media = isSeries(source) ? await mw.catalog.getRecommendedEpisode(source) : source;
  if (!media) throw new MWError(MWErrorType.PlaybackSourceNotPlayable, 'The series has no episode');
  if (isTitle(media)) return mw.catalog.getTitleById(media.id, { vendor: media.vendor });
  if (isSportEvent(media)) return mw.catalog.getSportEventById(media.id);
  return isEvent(media) ? mw.catalog.getEventById(media.id) : media;
}
