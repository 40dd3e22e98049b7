import { useContext, useSyncExternalStore } from 'react';
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PVREvent } from '../../../model/recordings/recordingTypes';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from '../../../ui/foundation/mwHooks/profileFeed';
import { createFeed, feedOf } from '../../../ui/foundation/mwHooks/useMirror';
import { useNowMs } from '../now';
import type { TileIcons } from './mediaIcons';
import { getTileIcons } from './mediaIcons';
import { TileIconsContext } from './TileIconsContext';
import type { MediaIconsOptions } from './tags';

const feeds = [
  profileFeed(ProfileEvent.WatchListChange),
  feedOf(
    () => mw.catalog,
    CatalogEvent.PPVEventsStateRefreshedInEPG,
    CatalogEvent.EventsIsRecordedUpdated,
    CatalogEvent.PCSettingsChanged,
  ),
  feedOf(() => mw.pvr, PVREvent.PVRRecordingsChanged),
];

let changeCount = 0;

const iconChanges = createFeed((tell) =>
  feeds.map((feed) =>
    feed(() => {
      changeCount++;
      tell();
    }),
  ),
);

/** Renders anew with the clock of the screen, and when the watch list, purchases, recordings or locks change. */
export function useIconChanges(): void {
  useNowMs();
  useSyncExternalStore(iconChanges, () => changeCount);
}

export function useMediaTileIcons(media: MediaObject, options?: MediaIconsOptions): TileIcons {
  useIconChanges();
  const includeIcons = useContext(TileIconsContext);
  return getTileIcons(media, { includeIcons, ...options });
}
