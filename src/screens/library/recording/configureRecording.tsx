import { useState } from 'react';
import { mw } from '../../../core/mw';
import {
  PVRRecordingScope,
  RecordingStatus,
  RecordingType,
  RecordOption,
} from '../../../model/recordings/recordingTypes';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { useUnmounted } from '../../../ui/foundation/hooks/useUnmounted';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { assertCanChange, cancelSeries } from '../canChange';
import type { RecordingFailure } from './attempt';
import { attempt, findFailure, RecordingFailurePopup, tellFailure } from './attempt';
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

/**
 * Lets the viewer choose how something is recorded, or cancel or delete it, and does that. The popup shows at once, and
 * waits for what it has to know. What was chosen stays on screen until it has worked.
 */
export async function configureRecording(load: () => Promise<RecordingSubject>): Promise<void> {
  const error = await askInDialog<unknown>((close) => <Dialog load={load} onClose={close} />);
  if (error) await attempt('load', () => Promise.reject(error));
}

interface DialogProps {
  readonly load: () => Promise<RecordingSubject>;
  /** With what has kept the popup from opening. */
  readonly onClose: (error?: unknown) => void;
}

function Dialog({ load, onClose }: DialogProps) {
  const [failures, setFailures] = useState(0);
  // What has failed may have been done in part. If that can't be read, the popup keeps what it knows.
  const read = (): Promise<RecordingSubject> => load().catch((reason: unknown) => subject ?? Promise.reject(reason));
  const { data: subject, error, isLoading } = useAsyncRequest(read, [failures]);
  useLazyEffect(() => {
    if (error) onClose(error);
  }, [error]);
  const [isBusy, setIsBusy] = useState(false);
  const [failure, setFailure] = useState<RecordingFailure>();
  const isClosed = useUnmounted();

  const attemptHere: typeof attempt = async (...values) => {
    const found = await findFailure(...values);
    if (!found) return true;
    // Whoever has turned away meanwhile has to hear of it all the same.
    if (isClosed.current) await tellFailure(found);
    else setFailure(found);
    return false;
  };
  const decide = async (decision: RecordingDecision) => {
    if (!subject || isBusy || isLoading) return;
    setIsBusy(true);
    const isDone = await carryOut(subject, decision, attemptHere);
    setIsBusy(false);
    if (isDone) onClose();
    else setFailures(failures + 1);
  };
  return (
    <>
      <RecordingConfigPopup
        subject={subject}
        isBusy={isBusy || isLoading}
        onDecide={decide}
        onClose={() => onClose()}
      />
      {failure && (
        <RecordingFailurePopup
          {...failure}
          openRecordings={
            failure.openRecordings &&
            (() => {
              onClose();
              failure.openRecordings?.();
            })
          }
          onClose={() => setFailure(undefined)}
        />
      )}
    </>
  );
}

/** Answers whether it has worked. */
function carryOut(subject: RecordingSubject, decision: RecordingDecision, run: typeof attempt): Promise<boolean> {
  if (typeof decision === 'string') return remove(subject, decision, run);
  return decision.option === RecordOption.Current
    ? applyToSingle(subject, decision, run)
    : applyToSeries(subject, decision, run);
}

async function remove(
  { single, series }: RecordingSubject,
  action: RecordingPopupAdditionalAction,
  run: typeof attempt,
): Promise<boolean> {
  if (action === RecordingPopupAdditionalAction.CancelSeries) {
    return !series || run('cancel', () => cancelSeries(series));
  }
  // A planned recording is cancelled by deleting it.
  const what = action === RecordingPopupAdditionalAction.CancelRecording ? 'cancel' : 'delete';
  return !single || run(what, () => mw.pvr.deleteRecordings([single]));
}

async function applyToSingle(
  { event, single }: RecordingSubject,
  choice: RecordingChoice,
  run: typeof attempt,
): Promise<boolean> {
  const { isDeleteProtected } = choice;
  const guardTimes = { start: choice.guardTimeStart, end: choice.guardTimeEnd };
  if (!single) {
    const request = { type: RecordingType.Single, event, guardTimes, isDeleteProtected };
    return run('schedule', () => mw.pvr.scheduleRecording(request), event);
  }
  if (!hasSingleChanged(single, choice)) return true;
  return run('update', () => mw.pvr.updateRecording(single, { guardTimes, isDeleteProtected }));
}

async function applyToSeries(
  { event, series }: RecordingSubject,
  choice: RecordingChoice,
  run: typeof attempt,
): Promise<boolean> {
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
    return run('schedule', () => mw.pvr.scheduleRecording(request), event);
  }
  const isSuspended = series.status === RecordingStatus.Suspended;
  if (!isSuspended && !hasSeriesChanged(series, choice)) return true;
  const update = async () => {
    await assertCanChange(series);
    for (const changes of splitSeriesUpdate(series, choice, event)) await mw.pvr.updateRecording(series, changes);
  };
  if (!(await run('update', update))) return false;
  return !isSuspended || run('schedule', () => mw.pvr.resumeRecordings([series]), event);
}
