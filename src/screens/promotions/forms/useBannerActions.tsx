import { useState } from 'react';
import { loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { LazyInfoPopup } from '../../../ui/kit/modal/lazyPopups';
import { getShownName } from '../../browse/info/mediaInfo';
import type { PromotionalBannerAction } from './bannerActions';

/** What the buttons of a banner do. The popup says so where this build can't. */
export function useBannerActions(contentLocation: string) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [unopened, setUnopened] = useState<MediaObject>();

  const runAction = useFunction(
    async (action: PromotionalBannerAction, media: MediaObject, options?: { readonly fullScreen: boolean }) => {
      try {
        const { runBannerAction } = await loadCode(import('./runBannerAction'));
        await runBannerAction(navigation, action, media, { contentLocation, ...options });
      } catch (error) {
        Log.warn('PromotionalBanner', `Could not open ${media}`, error);
        setUnopened(media);
      }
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
