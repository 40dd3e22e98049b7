import { useRef } from 'react';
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

/** Opens what was pressed last. The screen draws the popup, which tells of an item that can't be opened. */
export function useMediaPress() {
  const navigation = useNavigation();
  const { openItem, popup } = useItemOpener();
  const pressCount = useRef(0);
  const onMediaPress = useFunction((media: MediaObject, list: PressedIn) =>
    openItem(media, async () => {
      const press = ++pressCount.current;
      let openMedia = findOpenMedia();
      if (!openMedia) {
        openMedia = await loadCode(loadOpenMedia());
        // Nothing has told that the code was on its way, so the viewer may have pressed again, or gone elsewhere.
        if (press !== pressCount.current || !navigation.isFocused()) return;
      }
      await openMedia(navigation, media, { ...list, contentLocation: getContentLocation(list) });
    }),
  );
  return { onMediaPress, popup };
}
