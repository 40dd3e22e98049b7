import { useEffect, useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { SeriesType } from '../../../model/media/mediaTypes';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { PVREvent, RecordingStatus } from '../../../model/recordings/recordingTypes';
import { AutoRetry } from '../../../platform/AutoRetry';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useServiceListener } from '../../../ui/foundation/mwHooks/useServiceListener';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { assertCanChange } from '../canChange';
import { endPlans } from '../endPlans';
import { mayTakeAway } from '../mayTakeAway';
import { askToCancel } from '../recording/askToCancel';
import { attempt } from '../recording/attempt';
import { configureRecording } from '../recording/configureRecording';
import { fetchSeasonsToChoose } from '../recording/record';
import type { SeriesFolder } from './SeriesFolder';

enum RecordingsManagementAction {
  Resume = 'Resume',
  Cancel = 'Cancel',
  Update = 'Update',
}

const { Resume, Cancel, Update } = RecordingsManagementAction;

const labels: Readonly<Record<RecordingsManagementAction, TextKey>> = {
  [Resume]: 'common.resumeSeries',
  [Cancel]: 'recordings.cancelSeries',
  [Update]: 'recordings.updateSeries',
};

export function calculatePossibleActions({ status, series }: RecordingObject): readonly RecordingsManagementAction[] {
  if (status === RecordingStatus.Suspended) return [Resume];
  return status === RecordingStatus.Active && series?.seriesType !== SeriesType.VirtualSeries ? [Cancel, Update] : [];
}

/** What can be done with the series that heads a folder, which then shows what has become of its own recordings. */
export function useSeriesRecording(id: string, folder: Pick<SeriesFolder, 'refresh' | 'close'>) {
  const { forceUpdate, forceUpdateState } = useForceUpdate();
  useServiceListener(PVREvent.PVRRecordingsChanged, forceUpdate, () => mw.pvr);
  const { isScreenFocused } = useIsScreenFocused();
  const autoRetry = useLazyValue(() => new AutoRetry(forceUpdate));
  const findSeries = async () => {
    const [found] = await mw.pvr.getRecordings({ id });
    autoRetry.reset();
    return found;
  };
  const { data: series, error } = useAsyncRequest(findSeries, [id, forceUpdateState], { enabled: isScreenFocused });
  const isTold = useRef(false);
  useEffect(() => {
    if (error === undefined) return;
    // The further attempts go on without a word.
    if (!isTold.current) void attempt('load', () => Promise.reject(error));
    isTold.current = true;
    Log.error('RecordingsFolder', `Error fetching the series (${id}) of a folder:`, error);
    autoRetry.schedule();
    return () => autoRetry.cancel();
  }, [error, id, autoRetry]);
  const [isBusy, setIsBusy] = useState(false);

  const run = async (recording: RecordingObject, action: RecordingsManagementAction) => {
    if (action !== Resume && !(await mayTakeAway(recording))) return;
    if (action === Cancel && !(await askToCancel('cancelSeries'))) return;
    if (action === Update) await configureRecording(() => loadSeries(recording));
    else {
      setIsBusy(true);
      if (action === Resume) await attempt('schedule', () => mw.pvr.resumeRecordings([recording]));
      else if (await endSeries(recording)) return folder.close();
      setIsBusy(false);
    }
  };
  const actions = series ? calculatePossibleActions(series) : [];
  return {
    isBusy,
    actions: actions.map((key) => ({
      key,
      text: t(labels[key]),
      onPress: () => void (series && run(series, key)),
    })),
  };
}

async function loadSeries(recording: RecordingObject) {
  await assertCanChange(recording);
  const [[series = recording], seasons] = await Promise.all([
    mw.pvr.getRecordings({ id: recording.id }),
    fetchSeasonsToChoose(recording.series?.id, recording.series?.vendor),
  ]);
  return { series, seasons };
}

/** Answers whether there was nothing to keep, and the series is gone. */
async function endSeries(recording: RecordingObject): Promise<boolean> {
  let isGone = false;
  await attempt('cancel', async () => {
    isGone = !(await endPlans([recording]));
  });
  return isGone;
}
