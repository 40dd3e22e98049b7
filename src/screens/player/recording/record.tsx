import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { EventObject } from '../../../model/media/EventObject';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

/** Records a programme, or cancels that once the viewer has agreed. Tells of a failure itself. */
export async function record(event: EventObject): Promise<void> {
  const type = RecordingType.Single;
  try {
    if (!event.isRecorded) await mw.pvr.scheduleRecording({ event, type });
    else if (await askToCancel()) await mw.pvr.cancelRecordings(await mw.pvr.getRecordings({ media: event, type }));
  } catch (error) {
    Log.error('record', `The recording of ${event} could not be changed`, error);
    const failure = { mwError: MWError.fromUnknown(error), title: event.name, message: t('recordings.errors.other') };
    await askInDialog((answer) => (
      <ErrorPopup error={failure} buttonLabel={t('common.ok')} onClose={() => answer(undefined)} />
    ));
  }
}

function askToCancel(): Promise<boolean> {
  return askInDialog((answer) => (
    <MessagePopup
      visible
      title={t('recordings.confirmationPopup.cancelRecording.title')}
      message={t('recordings.confirmationPopup.cancelRecording.message')}
      positiveLabel={t('common.yes')}
      negativeLabel={t('common.no')}
      reverseActions
      onPositive={() => answer(true)}
      onNegative={() => answer(false)}
      onModalClose={() => answer(false)}
    />
  ));
}
