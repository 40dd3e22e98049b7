import { useState } from 'react';
import { AppRoutes } from '../../../core/AppRoutes';
import { useTranslation } from '../../../i18n/useTranslation';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { navigateToZapper, openMediaDetails, openMediaPlayer } from '../../../ui/frame/navigation/destinations';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../../ui/frame/screenTable';
import { LazyInfoPopup } from '../../../ui/kit/modal/lazyPopups';
import { getShownName } from '../../browse/info/mediaInfo';
import { PromotionalBannerAction } from './bannerActions';

const { MoreInfo, StartEventPlayback, RestartEventPlayback } = PromotionalBannerAction;

/** What the buttons of a banner do. The popup says so where this build can't. */
export function useBannerActions(contentLocation: string) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [unopened, setUnopened] = useState<MediaObject>();

  const runAction = useFunction((action: PromotionalBannerAction, media: MediaObject) => {
    // A banner can be older than the end of its programme.
    const isOver = isEvent(media) && !(action === RestartEventPlayback ? media.hasTstv : media.isNow);
    if (action !== MoreInfo && !isOver) {
      if (action === StartEventPlayback && isEvent(media)) navigateToZapper(navigation, { channelId: media.channelId });
      else openMediaPlayer(navigation, media, undefined, contentLocation);
    } else if (findScreen(AppRoutes.MediaDetail)) {
      openMediaDetails(navigation, media.id, media.getType(), contentLocation, media.vendor);
    } else {
      setUnopened(media);
    }
  });

  const popup = unopened && (
    <LazyInfoPopup
      visible
      title={getShownName(unopened)}
      message={t('home.notSupported')}
      onClose={() => setUnopened(undefined)}
    />
  );
  return { runAction, popup };
}
