import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { EntitlementState } from '../../../model/media/mediaTypes';
import { getPurchaseStatus } from '../../../model/media/purchase';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { hasPort, ports } from '../../../ui/frame/ports';
import { IconType } from '../../../ui/kit/icon/IconType';
import { DownloadProgress } from '../downloads/DownloadProgress';
import { useDownloadEntry } from '../downloads/useDownloadEntry';
import { findOnlyEvent } from '../info/mediaIcons';
import { getShownName } from '../info/mediaInfo';
import { recordingButtonLooks } from '../recording/recordButton';
import { useRecordingButtonState } from '../recording/useRecordingButtonState';
import { getPurchaseEntries } from './getPurchaseEntries';
import { getWatchListAction } from './getWatchListAction';
import type { MoreAction } from './MoreActionsPopup';
import { MoreActionsPopup } from './MoreActionsPopup';

export interface MediaMoreActionsPopupProps {
  readonly media: MediaObject;
  /** In place of its usual name. */
  readonly title?: string;
  readonly onMoreInfo: (media: MediaObject) => void;
  readonly onPlay: (media: MediaObject, bookmarkHandling?: BookmarkHandling) => void;
  readonly onShowGuide?: () => void;
  readonly onClose: () => void;
}

/** What a phone offers for an item of a list. */
export function MediaMoreActionsPopup(props: MediaMoreActionsPopupProps) {
  const { media, title, onMoreInfo, onPlay, onShowGuide, onClose } = props;
  const { t } = useTranslation();
  const { isPurchaseAllowed, isLazyEntitlementCheckEnabled } = mw.configuration;
  const mayBuy = isTitle(media) && isPurchaseAllowed && !mw.customer.isAnonymous;
  // Lists of some back offices tell neither the viewer's right nor the price.
  const { data: offer = media, isLoading } = useAsyncRequest(
    () => mw.catalog.getTitleById(media.id, { vendor: media.vendor, isPreview: true }),
    [media.id, media.vendor],
    { enabled: mayBuy && (isLazyEntitlementCheckEnabled || media.entitlementState === EntitlementState.Unknown) },
  );
  const download = useDownloadEntry(media, onClose);
  const event = findOnlyEvent(media);
  const recording = useRecordingButtonState(event);
  const actions: (MoreAction | false | undefined)[] = [
    {
      key: 'moreInfo',
      text: t('search.moreInfo'),
      icon: IconType.MoreInfo,
      onPress: () => onMoreInfo(media),
    },
    ...getPurchaseEntries(offer, t, () => onPlay(offer)),
    getPurchaseStatus(offer).purchaseInProgress && {
      key: 'purchaseInProgress',
      text: t('payments.inProgress'),
      icon: IconType.Buy,
      onPress: doNothing,
    },
    getWatchListAction(media, t),
    event &&
      recording &&
      hasPort('record') && {
        key: 'record',
        text: t(recordingButtonLooks[recording].text),
        icon: recordingButtonLooks[recording].icon,
        onPress: () => {
          ports.record(event).catch((error) => Log.error('MoreActions', `Could not record ${event}`, error));
        },
      },
    onShowGuide && { key: 'showEPG', text: t('zapper.tvGuide'), icon: IconType.Epg, onPress: onShowGuide },
    isEvent(media) &&
      media.hasTstv && {
        key: 'restart',
        text: t(media.isPast ? 'search.goBack' : 'search.restart'),
        icon: IconType.Restart,
        onPress: () => onPlay(media, BookmarkHandling.StartFromBeginning),
      },
  ];
  const closing = actions.flatMap((action) =>
    action
      ? {
          ...action,
          onPress() {
            onClose();
            action.onPress();
          },
        }
      : [],
  );
  return (
    <DownloadProgress mediaId={media.id}>
      <MoreActionsPopup
        title={getShownName(media, { title })}
        actions={download ? [download, ...closing] : closing}
        loading={isLoading}
        onClose={onClose}
      />
    </DownloadProgress>
  );
}
