import { isEvent } from '../../../model/media/guards';
import { TitleType } from '../../../model/media/mediaTypes';
import { isMobile } from '../../../platform/flags';
import type { MediaSource } from '../../browse/popups/eventSelectorProps';
import type { ListedEpisode } from './SeriesEpisodes';

/** What the viewer has to choose from before an episode can be watched. Nothing for one that plays at once. */
export function findSources(episode: ListedEpisode): readonly MediaSource[] {
  // By touch its menu leads to the details.
  if (isMobile && isEvent(episode) && episode.isRecorded && !episode.isFuture) return [];
  const title = isEvent(episode) ? episode.title : episode;
  const isOnDemand = title.contents.length > 0;
  // Where there is nothing but the title, the player finds out whether the viewer has a right to it.
  const playsAtOnce = title.events.length === 0 ? title.type !== TitleType.EPG : isOnDemand && title.isPlayAllowed();
  if (playsAtOnce) return [];
  const sources = [...(isOnDemand ? [title] : []), ...title.events];
  return sources.length > 0 ? sources : [episode];
}
