import { mw } from '../../../core/mw';
import {
  PVRRecordingScope,
  RecordingStatus,
  RecordingType,
  RecordOption,
} from '../../../model/recordings/recordingTypes';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { attempt } from './attempt';
import type { RecordingDecision } from './RecordingConfigPopup';
import { RecordingConfigPopup } from './RecordingConfigPopup';
import type { RecordingChoice, RecordingSubject } from './recordingChoices';
import {
  getScope,
  hasSeriesChanged,
  hasSingleChanged,
  RecordingPopupAdditionalAction,
  splitSeriesUpdate,
} from './recordingChoices';

type Answer =
  { readonly subject: RecordingSubject; readonly decision: RecordingDecision } | { readonly error: unknown };

/**
 * Lets the viewer choose how something is recorded, or cancel or delete it, and does that. The popup shows at once, and
 * waits for what it has to know.
 */
export async function configureRecording(load: () => Promise<RecordingSubject>): Promise<void> {
  const answer = await askInDialog<Answer | undefined>((onAnswer) => <Dialog load={load} onAnswer={onAnswer} />);
  if (!answer) return;
  if ('error' in answer) {
    await attempt('load', () => Promise.reject(answer.error));
    return;
  }
  const { subject, decision } = answer;
  if (typeof decision === 'string') await remove(subject, decision);
  else if (decision.option === RecordOption.Current) await applyToSingle(subject, decision);
  else await applyToSeries(subject, decision);
}

interface DialogProps {
  readonly load: () => Promise<RecordingSubject>;
  readonly onAnswer: (answer?: Answer) => void;
}

function Dialog({ load, onAnswer }: DialogProps) {
  const { data: subject, error } = useAsyncRequest(load);
  useLazyEffect(() => {
    if (error) onAnswer({ error });
  }, [error]);
  return (
    <RecordingConfigPopup
      subject={subject}
      onDecide={(decision) => subject && onAnswer({ subject, decision })}
      onClose={() => onAnswer()}
    />
  );
}

async function remove({ single, series }: RecordingSubject, action: RecordingPopupAdditionalAction): Promise<void> {
  if (action === RecordingPopupAdditionalAction.CancelSeries) {
    if (series) await attempt('cancel', () => mw.pvr.cancelRecordings([series]));
  } else if (single) {
    // A planned recording is cancelled by deleting it.
    const what = action === RecordingPopupAdditionalAction.CancelRecording ? 'cancel' : 'delete';
    await attempt(what, () => mw.pvr.deleteRecordings([single]));
  }
}

async function applyToSingle({ event, single }: RecordingSubject, choice: RecordingChoice): Promise<void> {
  const { isDeleteProtected } = choice;
  const guardTimes = { start: choice.guardTimeStart, end: choice.guardTimeEnd };
  if (!single) {
    const request = { type: RecordingType.Single, event, guardTimes, isDeleteProtected };
    await attempt('schedule', () => mw.pvr.scheduleRecording(request), event);
  } else if (hasSingleChanged(single, choice)) {
    await attempt('update', () => mw.pvr.updateRecording(single, { guardTimes, isDeleteProtected }));
  }
}

async function applyToSeries({ event, series }: RecordingSubject, choice: RecordingChoice): Promise<void> {
  const scope = getScope(choice);
  if (!series) {
    const request = {
      type: RecordingType.Series,
      event,
      scope,
      startingSeason: scope === PVRRecordingScope.StartingFromSeason ? choice.season : undefined,
      boundChannelId: choice.isBoundToChannel ? event?.channelId : undefined,
      guardTimes: { start: choice.guardTimeStart, end: choice.guardTimeEnd },
      isDeleteProtected: choice.isDeleteProtected,
    };
    await attempt('schedule', () => mw.pvr.scheduleRecording(request), event);
    return;
  }
  const isSuspended = series.status === RecordingStatus.Suspended;
  if (!isSuspended && !hasSeriesChanged(series, choice)) return;
  const update = async () => {
    for (const changes of splitSeriesUpdate(series, choice, event)) await mw.pvr.updateRecording(series, changes);
  };
  if ((await attempt('update', update)) && isSuspended) {
    await attempt('schedule', () => mw.pvr.resumeRecordings([series]), event);
  }
}
