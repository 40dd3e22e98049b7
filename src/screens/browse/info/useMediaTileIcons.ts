import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PVREvent } from '../../../model/recordings/recordingTypes';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from '../../../ui/foundation/mwHooks/profileFeed';
import { createFeed, feedOf, useMirror } from '../../../ui/foundation/mwHooks/useMirror';
import { useNowMs } from '../now';
import type { MediaTileType } from '../tiles/MediaTileType';
import type { TileIcons } from './mediaIcons';
import { getTileIcons } from './mediaIcons';
import type { MediaIconsOptions } from './tags';

const feeds = [
  profileFeed(ProfileEvent.WatchListChange),
  feedOf(() => mw.catalog, CatalogEvent.PPVEventsStateRefreshedInEPG, CatalogEvent.EventsIsRecordedUpdated),
  feedOf(() => mw.pvr, PVREvent.PVRRecordingsChanged),
];

const iconChanges = createFeed((tell) => feeds.map((feed) => feed(() => tell())));

const areEqual = (held: TileIcons, next: TileIcons) => JSON.stringify(held) === JSON.stringify(next);

/** Follows the clock of the screen, the watch list, purchases and recordings. */
export function useMediaTileIcons(
  media: MediaObject,
  options?: MediaIconsOptions,
  tileType?: MediaTileType,
): TileIcons {
  const nowMs = useNowMs();
  return useMirror(iconChanges, () => getTileIcons(media, options, tileType), {
    areEqual,
    inputs: [media, options, tileType, nowMs],
  });
}
