import { loadCode } from '../../../core/loadCode';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { Swimlane } from '../data/Swimlane';
import { getContentLocation } from '../data/Swimlane';
import { findOpenMedia, loadOpenMedia } from './loadOpenMedia';
import { useItemOpener } from './useItemOpener';

/** What a press must know of the list of its item. */
type PressedIn = Pick<Swimlane, 'title'> & Partial<Pick<Swimlane, 'component' | 'isOnNow' | 'isPlayedDirectly'>>;

/** Opens what is pressed. The screen draws the popup, which tells of an item that can't be opened. */
export function useMediaPress() {
  const navigation = useNavigation();
  const { openItem, popup } = useItemOpener();
  const onMediaPress = useFunction((media: MediaObject, list: PressedIn) =>
    openItem(media, async () => {
      const openMedia = findOpenMedia() ?? (await loadCode(loadOpenMedia()));
      await openMedia(navigation, media, { ...list, contentLocation: getContentLocation(list) });
    }),
  );
  return { onMediaPress, popup };
}
