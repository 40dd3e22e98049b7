import type { ChannelObject } from './ChannelObject';
import type { EventObject } from './EventObject';
import type { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';
import type { SeriesObject } from './SeriesObject';
import type { Episode, TitleObject } from './TitleObject';

type MaybeMedia = MediaObject | null | undefined;

export function isTitle(media: MaybeMedia): media is TitleObject {
  return media?.getType() === MediaType.Title;
}

export function isEpisode(media: MaybeMedia): media is TitleObject & { readonly episode: Episode } {
  return isTitle(media) && media.episode !== null;
}

export function isEvent(media: MaybeMedia): media is EventObject {
  return media?.getType() === MediaType.Event;
}

export function isChannel(media: MaybeMedia): media is ChannelObject {
  return media?.getType() === MediaType.Channel;
}

/** False for a season. */
export function isSeries(media: MaybeMedia): media is SeriesObject {
  return media?.getType() === MediaType.Series;
}

export function isSeason(media: MaybeMedia): media is SeriesObject {
  return media?.getType() === MediaType.Season;
}
