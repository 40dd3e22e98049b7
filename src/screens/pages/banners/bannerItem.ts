import type { Menu } from '../../../cms/Menu';
import { isMenu } from '../../../cms/Menu';
import type { MediaObject } from '../../../model/media/MediaObject';

/** What rows hold, and what a dynamic banner tells about. */
export type BannerItem = MediaObject | Menu;

export function getMediaFromItemData(item?: BannerItem): MediaObject | undefined {
  return isMenu(item) ? undefined : item;
}
