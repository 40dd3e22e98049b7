import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { TextKey } from '../../../i18n/textKeys';
import type { MediaObject } from '../../../model/media/MediaObject';
import { DownloadStatus } from '../../../platform/downloads';
import { isBigScreen } from '../../../platform/flags';
import { restartDownload, scheduleDownload } from '../../../playback/onDemand/DownloadUtils';
import { ports } from '../../../ui/frame/ports';
import { IconType } from '../../../ui/kit/icon/IconType';
import { askAboutDownload, tellDownloadFailure } from './downloadDialogs';

export interface DownloadStep {
  readonly text: TextKey;
  readonly icon: IconType;
  /** Absent where there is nothing left to do. It tells of a failure itself. */
  readonly take?: (title: MediaObject) => Promise<void>;
}

const TAG = 'Downloads';

const scheduled = new Set<string>();

/** A second press does nothing while the first is being answered. */
async function schedule(title: MediaObject): Promise<void> {
  if (scheduled.has(title.id)) return;
  scheduled.add(title.id);
  try {
    await scheduleDownload(title);
  } catch (error) {
    Log.error(TAG, `${title} could not be scheduled`, error);
    tellDownloadFailure(MWError.fromUnknown(error));
  } finally {
    scheduled.delete(title.id);
  }
}

async function askAndDo(
  question: Parameters<typeof askAboutDownload>[0],
  work: () => Promise<void>,
  isAllowed: boolean | Promise<boolean> = true,
): Promise<void> {
  try {
    if ((await isAllowed) && (await askAboutDownload(question))) await work();
  } catch (error) {
    Log.error(TAG, 'Nothing has changed after', question, error);
  }
}

/** Also of a removal that has failed half-way. */
const CANCEL: DownloadStep = {
  text: isBigScreen ? 'newMediaDetails.cancelDownload' : 'mediaDetails.downloading',
  icon: IconType.Downloading,
  take: (media) =>
    askAndDo('cancelPopup', () => mw.downloadManager.removeDownloads([media.id]), ports.mayTakeAway(media)),
};

/** What the viewer can do next about the download of a title. */
export const downloadSteps: Readonly<Record<DownloadStatus | 'none', DownloadStep>> = {
  none: {
    text: isBigScreen ? 'newMediaDetails.scheduleDownload' : 'mediaDetails.download',
    icon: IconType.Download,
    take: schedule,
  },
  [DownloadStatus.Registered]: CANCEL,
  [DownloadStatus.InProgress]: CANCEL,
  [DownloadStatus.Downloaded]: CANCEL,
  [DownloadStatus.Removing]: CANCEL,
  [DownloadStatus.Complete]: {
    text: isBigScreen ? 'newMediaDetails.downloadComplete' : 'mediaDetails.downloaded',
    icon: IconType.Downloaded,
  },
  [DownloadStatus.Failed]: {
    text: isBigScreen ? 'newMediaDetails.restartDownload' : 'mediaDetails.downloadFailed',
    icon: IconType.DownloadFailed,
    take: ({ id }) => askAndDo('restartPopup', () => restartDownload(id)),
  },
};
