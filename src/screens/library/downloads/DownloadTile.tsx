import { useTranslation } from '../../../i18n/useTranslation';
import { formatKnownDuration } from '../../../i18n/wording/mediaTimes';
import type { DownloadObject } from '../../../model/downloads/DownloadObject';
import { DownloadStatus } from '../../../platform/downloads';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Icon } from '../../../ui/kit/icon/Icon';
import { DownloadProgress } from '../../browse/downloads/DownloadProgress';
import { downloadSteps } from '../../browse/downloads/downloadSteps';
import { joinInfo } from '../../browse/info/mediaInfo';
import { ListFacts } from '../../browse/list/ListFacts';
import { MobileMediaTile } from '../../browse/list/MobileMediaTile';
import { formatSize } from './formatSize';

interface DownloadTileProps {
  readonly download: DownloadObject;
  readonly isChecked?: boolean;
  /** Given while the viewer selects. */
  readonly onCheck?: () => void;
  readonly onPress: () => void;
  readonly onPlay: () => void;
}

export function DownloadTile({ download, onPlay, ...props }: DownloadTileProps) {
  const { status, mediaSize, duration } = download;
  const { t } = useTranslation();
  const facts = [
    status === DownloadStatus.Failed && t('download.errors.generic.title'),
    download.isPlayable() && formatSize(mediaSize),
    formatKnownDuration(duration),
  ];
  return (
    <MobileMediaTile
      {...props}
      media={download}
      showEpisodeTitle={false}
      onStartPlayback={props.onCheck ? undefined : onPlay}
    >
      <ListFacts info={joinInfo(facts)} />
      {status !== DownloadStatus.Removing && (
        <DownloadProgress mediaId={download.id}>
          <Icon type={downloadSteps[status].icon} size={dimensions.icon.xxsmall} />
        </DownloadProgress>
      )}
    </MobileMediaTile>
  );
}
