import { useState } from 'react';
import { isNotSupportedError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { LazyInfoPopup } from '../../../ui/kit/modal/lazyPopups';
import type { Swimlane } from '../data/Swimlane';
import { getShownName } from '../info/mediaInfo';
import { findOpenMedia, loadOpenMedia } from './loadOpenMedia';

/** Opens what is pressed. The screen draws the popup, which tells of an item that can't be opened. */
export function useMediaPress() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [unopened, setUnopened] = useState<MediaObject>();

  const onMediaPress = async (media: MediaObject, swimlane: Swimlane) => {
    try {
      const openMedia = findOpenMedia() ?? (await loadOpenMedia());
      await openMedia(navigation, media, swimlane);
    } catch (error) {
      Log.info('MediaTile', error);
      setUnopened(() => {
        // The screen's boundary catches it, and offers to start anew.
        if (!isNotSupportedError(error)) throw error;
        return media;
      });
    }
  };
  const popup = unopened && (
    <LazyInfoPopup
      visible
      title={getShownName(unopened)}
      message={t('home.notSupported')}
      onClose={() => setUnopened(undefined)}
    />
  );
  return { onMediaPress, popup };
}
