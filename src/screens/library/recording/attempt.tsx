import { CodeLoadError, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loseCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { t } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import type { EventObject } from '../../../model/media/EventObject';
import { hasPort, ports } from '../../../ui/frame/ports';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { ErrorRecord } from '../../../ui/kit/modal/describeError';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { getShownName } from '../../browse/info/mediaInfo';

/** What was being done decides how a failure is told. */
type Attempt = 'schedule' | 'update' | 'cancel' | 'delete' | 'deleteSeveral' | 'load';

const failureKeys: Readonly<Record<Exclude<Attempt, 'load'>, TextKey>> = {
  schedule: 'recordings.errors.scheduleRecordingFailed',
  update: 'recordings.errors.updateRecordingFailed',
  cancel: 'recordings.errors.cancelRecordingFailed',
  delete: 'recordings.errors.deleteOneFailed',
  deleteSeveral: 'recordings.errors.deleteRecordingFailed',
};

/** Answers whether it has worked. If not, the viewer is told. */
export async function attempt(what: Attempt, work: () => Promise<unknown>, event?: EventObject): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (reason) {
    Log.error('recordings', `Failed to ${what}`, reason);
    if (reason instanceof CodeLoadError) {
      loseCode(reason);
      return false;
    }
    const mwError = MWError.fromUnknown(reason);
    // Some of the recordings have to go first.
    const isFull = mwError.type === MWErrorType.BOPvrQuotaExceeded;
    const openRecordings = isFull && hasPort('findRecordings') ? await ports.findRecordings() : undefined;
    const error = translateRecordingError(what, mwError, event);
    // Another dialog may take its place, and then it never answers.
    void askInDialog<void>((answer) => (
      <ErrorPopup
        error={error}
        positiveButtonLabel={t('recordings.errors.quotaExceeded.open')}
        onPositive={openRecordings}
        onClose={() => answer()}
      />
    ));
    return false;
  }
}

function translateRecordingError(what: Attempt, mwError: MWError, event?: EventObject): ErrorRecord {
  const { type: errorCode } = mwError;
  if (errorCode === MWErrorType.BOPvrQuotaExceeded) {
    const title = t('recordings.errors.quotaExceeded.title');
    return { mwError, title, message: t('recordings.errors.quotaExceeded.message') };
  }
  const title = t('recordings.errors.common.title');
  const eventName = event && getShownName(event);
  if (errorCode === MWErrorType.RecordingsLocked)
    return { mwError, title, message: t('recordings.errors.episodesLocked') };
  if (what === 'load') return { mwError, title, message: t('recordings.errors.common.message', { errorCode }) };
  if (what === 'schedule' && errorCode === MWErrorType.PvrOutsidePastLimit) {
    const message = t('recordings.errors.scheduleRecordingNoLongerPossible', { eventName });
    return { mwError, title, message };
  }
  if (what === 'schedule' && errorCode === MWErrorType.PvrNotPossible) {
    return { mwError, title, message: t('recordings.errors.scheduleRecordingNotPossible', { eventName }) };
  }
  if (errorCode === MWErrorType.RecordingKeptForGood) {
    return {
      mwError,
      title,
      message: t('recordings.errors.keptForGood', { keep: t('mediaDetails.keepFromExpiring') }),
    };
  }
  return { mwError, title, message: t(failureKeys[what]) };
}
