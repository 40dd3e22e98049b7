import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { hasPort, ports } from '../../../ui/frame/ports';
import { IconType } from '../../../ui/kit/icon/IconType';
import { DownloadProgress } from '../downloads/DownloadProgress';
import { useDownloadEntry } from '../downloads/useDownloadEntry';
import { findOnlyEvent } from '../info/mediaIcons';
import { getShownName } from '../info/mediaInfo';
import { recordingButtonLooks } from '../recording/recordButton';
import { useRecordingButtonState } from '../recording/useRecordingButtonState';
import { getWatchListAction } from './getWatchListAction';
import type { MoreAction } from './MoreActionsPopup';
import { closeFirst, MoreActionsPopup } from './MoreActionsPopup';

export interface MediaMoreActionsPopupProps {
  readonly media: MediaObject;
  readonly onMoreInfo: (media: MediaObject) => void;
  /** Without it nothing can be begun anew. */
  readonly onPlay?: (media: MediaObject, bookmarkHandling?: BookmarkHandling) => void;
  readonly onShowGuide?: () => void;
  readonly onClose: () => void;
}

/** What a phone offers for an item of a list. */
export function MediaMoreActionsPopup({ media, onMoreInfo, onPlay, onShowGuide, onClose }: MediaMoreActionsPopupProps) {
  const { t } = useTranslation();
  const download = useDownloadEntry(media, onClose);
  const event = findOnlyEvent(media);
  const recording = useRecordingButtonState(event);
  const closing = (action: MoreAction) => closeFirst(onClose, action);
  const watchListAction = getWatchListAction(media, t);
  const actions = [
    download,
    closing({
      key: 'moreInfo',
      text: t('search.moreInfo'),
      icon: IconType.MoreInfo,
      onPress: () => onMoreInfo(media),
    }),
    watchListAction && closing(watchListAction),
    event &&
      recording &&
      hasPort('record') && {
        key: 'record',
        text: t(recordingButtonLooks[recording].text),
        icon: recordingButtonLooks[recording].icon,
        // What it asks stands above the menu.
        onPress: () => {
          ports.record(event).catch((error) => Log.error('MoreActions', `Could not record ${event}`, error));
        },
      },
    onShowGuide && closing({ key: 'showEPG', text: t('zapper.tvGuide'), icon: IconType.Epg, onPress: onShowGuide }),
    onPlay &&
      isEvent(media) &&
      media.hasTstv &&
      closing({
        key: 'restart',
        text: t(media.isPast ? 'search.goBack' : 'search.restart'),
        icon: IconType.Restart,
        onPress: () => onPlay(media, BookmarkHandling.StartFromBeginning),
      }),
  ];
  return (
    <DownloadProgress mediaId={media.id}>
      <MoreActionsPopup
        accessibilityLabel={getShownName(media)}
        actions={actions.filter((action) => !!action)}
        onClose={onClose}
      />
    </DownloadProgress>
  );
}
