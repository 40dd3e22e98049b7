import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isDownloadSupported } from '../../../playback/onDemand/DownloadUtils';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useDownload } from '../../../ui/foundation/mwHooks/useDownload';
import type { MoreAction } from '../popups/MoreActionsPopup';
import { downloadSteps } from './downloadSteps';

/** For the menu of an item, which stays open while a download begins. Nothing for what can't be downloaded. */
export function useDownloadEntry(media: MediaObject, closeMenu: () => void): MoreAction | undefined {
  const { t } = useTranslation();
  const status = useDownload(media.id, (download) => download.status);
  const isPossible = isTitle(media) && mw.downloadManager.isAvailable;
  // A list doesn't know what the viewer has a right to.
  const { data: title = media, isLoading: isAsking } = useAsyncRequest(
    () => mw.catalog.getTitleById(media.id, { vendor: media.vendor }),
    [media.id, media.vendor],
    { enabled: isPossible && !status },
  );
  const { text, icon, take } = downloadSteps[status ?? 'none'];
  const { isLoading: isBeginning, callback: begin } = useAsyncCallback(async () => take?.(title));
  if (!isPossible || !(status || isAsking || isDownloadSupported(title))) return undefined;
  const goOn = () => {
    closeMenu();
    void take?.(title);
  };
  return {
    key: 'download',
    text: t(text),
    icon,
    loading: isAsking || isBeginning,
    onPress: take ? (status ? goOn : begin) : doNothing,
  };
}
