import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { t } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import type { EventObject } from '../../../model/media/EventObject';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { ErrorRecord } from '../../../ui/kit/modal/describeError';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';

/** What was being done decides how a failure is told. */
export type Attempt = 'schedule' | 'update' | 'cancel' | 'delete' | 'load';

const failureKeys: Readonly<Record<Exclude<Attempt, 'load'>, TextKey>> = {
  schedule: 'recordings.errors.scheduleRecordingFailed',
  update: 'recordings.errors.updateRecordingFailed',
  cancel: 'recordings.errors.cancelRecordingFailed',
  delete: 'recordings.errors.deleteRecordingFailed',
};

/** Answers whether it has worked. If not, the viewer has been told. */
export async function attempt(what: Attempt, work: () => Promise<unknown>, event?: EventObject): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (reason) {
    Log.error('recordings', `Failed to ${what}`, reason);
    const error = translateRecordingError(what, MWError.fromUnknown(reason), event);
    await askInDialog((answer) => (
      <ErrorPopup error={error} buttonLabel={t('common.ok')} onClose={() => answer(undefined)} />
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
  if (what === 'load') return { mwError, title, message: t('recordings.errors.common.message', { errorCode }) };
  if (what === 'schedule' && errorCode === MWErrorType.PvrOutsidePastLimit) {
    const message = t('recordings.errors.scheduleRecordingNoLongerPossible', { eventName: event?.name });
    return { mwError, title, message };
  }
  if (what === 'schedule' && errorCode === MWErrorType.PvrNotPossible) {
    return { mwError, title, message: t('recordings.errors.scheduleRecordingNotPossible', { eventName: event?.name }) };
  }
  return { mwError, title, message: t(failureKeys[what]) };
}
