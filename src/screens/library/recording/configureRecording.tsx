import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import {
  PVRRecordingScope,
  RecordingStatus,
  RecordingType,
  RecordOption,
} from '../../../model/recordings/recordingTypes';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useLazyEffect } from '../../../ui/foundation/hooks/useLazyEffect';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { assertCanChange, cancelSeries } from '../canChange';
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

interface Decided {
  readonly subject: RecordingSubject;
  readonly decision: RecordingDecision;
}

/** Programmes whose recording is being changed. */
const underWay = new Set<string>();

/** Another press would record it twice. */
export const isBeingRecorded = ({ id }: EventObject): boolean => underWay.has(id);

/**
 * Lets the viewer choose how something is recorded, or cancel or delete it, and does that. The popup shows at once, and
 * waits for what it has to know.
 */
export async function configureRecording(load: () => Promise<RecordingSubject>): Promise<void> {
  const answer = await askInDialog<Decided | { readonly error: unknown } | undefined>((close) => (
    <Dialog load={load} onClose={close} />
  ));
  if (!answer) return;
  if ('error' in answer) {
    await attempt('load', () => Promise.reject(answer.error));
    return;
  }
  const { event, series } = answer.subject;
  const id = event?.id ?? series?.id ?? '';
  // The second of two quick presses gets the same answer.
  if (underWay.has(id)) return;
  underWay.add(id);
  try {
    await carryOut(answer);
  } finally {
    underWay.delete(id);
  }
}

interface DialogProps {
  readonly load: () => Promise<RecordingSubject>;
  /** With what was decided, or what has kept the popup from opening. */
  readonly onClose: (answer?: Decided | { readonly error: unknown }) => void;
}

function Dialog({ load, onClose }: DialogProps) {
  const { data: subject, error } = useAsyncRequest(load, []);
  useLazyEffect(() => {
    if (error) onClose({ error });
  }, [error]);
  return (
    <RecordingConfigPopup
      subject={subject}
      onDecide={(decision) => subject && onClose({ subject, decision })}
      onClose={() => onClose()}
    />
  );
}

function carryOut({ subject, decision }: Decided): Promise<unknown> {
  if (typeof decision === 'string') return remove(subject, decision);
  return decision.option === RecordOption.Current ? applyToSingle(subject, decision) : applyToSeries(subject, decision);
}

async function remove({ single, series }: RecordingSubject, action: RecordingPopupAdditionalAction): Promise<unknown> {
  if (action === RecordingPopupAdditionalAction.CancelSeries) {
    return series && attempt('cancel', () => cancelSeries(series));
  }
  // A planned recording is cancelled by deleting it.
  const what = action === RecordingPopupAdditionalAction.CancelRecording ? 'cancel' : 'delete';
  return single && attempt(what, () => mw.pvr.deleteRecordings([single]));
}

async function applyToSingle({ event, single }: RecordingSubject, choice: RecordingChoice): Promise<unknown> {
  const { isDeleteProtected } = choice;
  const guardTimes = { start: choice.guardTimeStart, end: choice.guardTimeEnd };
  if (!single) {
    const request = { type: RecordingType.Single, event, guardTimes, isDeleteProtected };
    return attempt('schedule', () => mw.pvr.scheduleRecording(request), event);
  }
  if (!hasSingleChanged(single, choice)) return;
  return attempt('update', () => mw.pvr.updateRecording(single, { guardTimes, isDeleteProtected }));
}

async function applyToSeries({ event, series }: RecordingSubject, choice: RecordingChoice): Promise<unknown> {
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
    return attempt('schedule', () => mw.pvr.scheduleRecording(request), event);
  }
  const isSuspended = series.status === RecordingStatus.Suspended;
  if (!isSuspended && !hasSeriesChanged(series, choice)) return;
  const update = async () => {
    await assertCanChange(series);
    for (const changes of splitSeriesUpdate(series, choice, event)) await mw.pvr.updateRecording(series, changes);
  };
  if ((await attempt('update', update)) && isSuspended)
    await attempt('schedule', () => mw.pvr.resumeRecordings([series]), event);
}
