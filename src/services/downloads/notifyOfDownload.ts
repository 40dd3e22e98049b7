/*
 * Turns a change of a download into a notification of the device, or takes that notification away.
 * The caller passes the download with its former status and progress, and the two are compared to
 * tell news from repetition. Showing and cancelling run unawaited, and their failures are only
 * logged, so the download doesn't depend on them.
 */
import { Log } from '../../core/log';
import { t } from '../../i18n/i18n';
import { loadAllTexts } from '../../i18n/translationLoader';
import type { DownloadObject } from '../../model/downloads/DownloadObject';
import { DownloadStatus } from '../../platform/downloads';
import { isAndroid } from '../../platform/flags';
import { platformServices } from '../../platform/platformServices';
import { isDownloadingState } from '../../playback/onDemand/DownloadUtils';

const CHANNEL_ID = 'downloads';
/** In percent: the transfer is under way. */
const BEGUN = 0.5;

/**
 * The same for each step of a download, so that `cancelNotification` meets what `show` has put up.
 */
const getNotificationId = (id: string) => `${CHANNEL_ID}#${id}`;
const logFailure = (error: unknown) => Log.warn('DownloadManager', 'The notification failed', error);

/** Tells when a download is complete, and that it runs: on Android with each step, elsewhere once. */
export function notifyOfDownload(download: DownloadObject, before: Pick<DownloadObject, 'status' | 'progress'>): void {
  const { status, progress } = download;
  if (status === DownloadStatus.Failed) {
    // Its progress would stand there for good.
    cancelNotification(download.id);
    return;
  }
  const isComplete = status === DownloadStatus.Complete && before.status !== status;
  // Off Android only the step across `BEGUN` counts: from 0.2 to 0.7 is news, from 0.7 to 1.4
  // isn't.
  const isNews = isAndroid ? isDownloadingState(status) : before.progress < BEGUN && progress >= BEGUN;
  if (isComplete || isNews) show(download, isComplete).catch(logFailure);
}

export function cancelNotification(id: string): void {
  platformServices.localNotifications?.cancel(getNotificationId(id)).catch(logFailure);
}

async function show({ id, name: title, progress }: DownloadObject, isComplete: boolean): Promise<void> {
  // `t` is called below, so the texts have to be there first.
  await loadAllTexts();
  const android = {
    channelId: CHANNEL_ID,
    ...(!isComplete && { onlyAlertOnce: true, progress: { current: progress, max: 100 } }),
  };
  await platformServices.localNotifications?.show({
    id: getNotificationId(id),
    title,
    subtitle: isComplete
      ? t('download.notifications.downloadComplete')
      : t('download.notifications.downloadInProgress', { progress: Math.round(progress) }),
    android,
    ios: { threadId: id },
  });
}
