import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { MaybeMedia } from '../../model/media/guards';
import { isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import type { DownloadedTracks } from '../../platform/downloads';
import { DownloadStatus } from '../../platform/downloads';

const TAG = 'DownloadUtils';

const NO_TRACKS = { currentTrack: -1, tracks: [] };

/** Leaves every choice to the device. */
const EMPTY_SELECTION: DownloadedTracks = {
  audioTracks: NO_TRACKS,
  closedCaptionTracks: NO_TRACKS,
  subtitleTracks: NO_TRACKS,
  videoTracks: { currentResolution: -1, videoResolutions: [] },
};

export function isDownloadingState(status: DownloadStatus): boolean {
  return (
    status === DownloadStatus.InProgress || status === DownloadStatus.Registered || status === DownloadStatus.Downloaded
  );
}

export function isDownloadSupported(media: MaybeMedia): boolean {
  return isTitle(media) && media.isDownloadable && mw.downloadManager.isAvailable;
}

/** Answers the id of the new download. */
export async function scheduleDownload(media: MediaObject | undefined): Promise<string> {
  if (!media) throw refusal('no media');
  if (!isDownloadSupported(media)) throw refusal(`download not supported for media: ${media.id}`);
  const playable = media.getPlayable();
  if (!playable) throw refusal('no playable');
  const session = await mw.downloadManager.createDownloadSession({ media, playable }).catch((error: unknown) => {
    Log.error(TAG, 'scheduleDownload failed with error', error);
    throw error;
  });
  return mw.downloadManager.startDownload(session, EMPTY_SELECTION);
}

export async function restartDownload(id: string): Promise<void> {
  Log.debug(TAG, `Restart download for id: ${id}`);
  try {
    await mw.downloadManager.restartDownload(id);
  } catch (error) {
    Log.error(TAG, `Restart download for ${id} failed with error ${error}`);
    throw error;
  }
}

function refusal(reason: string): MWError {
  return new MWError(MWErrorType.InvalidParameter, `scheduleDownload: ${reason}`);
}
