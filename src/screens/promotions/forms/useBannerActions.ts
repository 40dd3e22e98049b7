import { loadCode } from '../../../core/loadCode';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { useItemOpener } from '../../browse/tiles/useItemOpener';
import type { PromotionalBannerAction } from './bannerActions';

/** What the buttons of a banner do. The popup tells of one that has led nowhere. */
export function useBannerActions(contentLocation: string) {
  const navigation = useNavigation();
  const { openItem, popup } = useItemOpener();
  const runAction = useFunction(
    (action: PromotionalBannerAction, media: MediaObject, options?: { readonly fullScreen: boolean }) =>
      openItem(media, async () => {
        const { runBannerAction } = await loadCode(import('./runBannerAction'));
        await runBannerAction(navigation, action, media, { contentLocation, ...options });
      }),
  );
  return { runAction, popup };
}
