import { useState } from 'react';
import { AppRoutes } from '../../../core/AppRoutes';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { openMediaDetails } from '../../../ui/frame/navigation/destinations';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { PlaySubject } from '../../../ui/frame/PlayRequest';
import { MissingEntitlementHandling } from '../../../ui/frame/PlayRequest';
import { ports } from '../../../ui/frame/ports';
import { findScreen } from '../../../ui/frame/screenTable';
import { LazyInfoPopup } from '../../../ui/kit/modal/lazyPopups';
import { getShownName } from '../../browse/info/mediaInfo';
import { PromotionalBannerAction } from './bannerActions';

const { MoreInfo, StartEventPlayback, RestartEventPlayback } = PromotionalBannerAction;

export interface BannerActionOptions {
  readonly fullScreen?: boolean;
}

/** What the buttons of a banner do. The popup says so where this build can't. */
export function useBannerActions(contentLocation: string) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [unopened, setUnopened] = useState<MediaObject>();

  const showDetails = (media: MediaObject) => {
    if (findScreen(AppRoutes.MediaDetail)) {
      openMediaDetails(navigation, media.id, media.getType(), contentLocation, media.vendor);
    } else {
      setUnopened(media);
    }
  };
  const runAction = useFunction(
    (action: PromotionalBannerAction, media: MediaObject, options: BannerActionOptions = {}) => {
      const subject = findSubject(action, media);
      if (!subject) return showDetails(media);
      const missingEntitlementHandling = MissingEntitlementHandling.OpenMediaDetails;
      ports
        .play({ navigation, contentLocation, missingEntitlementHandling, ...options, ...subject })
        .catch((error: unknown) => {
          Log.warn('PromotionalBanner', `Could not play ${media}`, error);
          setUnopened(media);
        });
    },
  );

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

/** A banner can be older than the end of its programme: then there is nothing to play. */
function findSubject(action: PromotionalBannerAction, media: MediaObject): PlaySubject | undefined {
  if (action === MoreInfo) return undefined;
  if (!isEvent(media) || (action === RestartEventPlayback && media.hasTstv)) return { media };
  return action === StartEventPlayback && media.isNow ? { tvScreenParams: { channelId: media.channelId } } : undefined;
}
