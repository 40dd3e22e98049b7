import type { ChannelObject } from './ChannelObject';
import type { EventObject } from './EventObject';
import type { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';
import type { TitleObject } from './TitleObject';

type MaybeMedia = MediaObject | null | undefined;

export function isTitle(media: MaybeMedia): media is TitleObject {
  return media?.getType() === MediaType.Title;
}

export function isEvent(media: MaybeMedia): media is EventObject {
  return media?.getType() === MediaType.Event;
}

export function isChannel(media: MaybeMedia): media is ChannelObject {
  return media?.getType() === MediaType.Channel;
}
