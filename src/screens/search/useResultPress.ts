import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { isBigScreen } from '../../platform/flags';
import { ContentLocation } from '../../playback/playerEvents';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useMediaPress } from '../browse/tiles/useMediaPress';

/** Opens what was found. The screen draws the popup. */
export function useResultPress() {
  const { onMediaPress, popup } = useMediaPress();
  const onResultPress = useFunction((media: MediaObject) => {
    boProxy.reporter.notifyUIEvent(UIEvent.SearchResultPressed, media);
    // On touch a channel shows its picture at once.
    const isPlayedDirectly = !isBigScreen && isChannel(media);
    void onMediaPress(media, { title: ContentLocation.Search, isPlayedDirectly });
  });
  return { onResultPress, popup };
}
