import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../operator/accounts';
import { signedInAtPellagonOperator, signedInAtXmlOperator } from '../../../operator/testing/adapterAtOperator';
import { mw } from '../../core/mw';
import { HOUR_MS } from '../../core/time';
import { EventObject } from '../../model/media/EventObject';
import { isSeriesRecording } from '../../model/media/guards';
import { RecordingStatus } from '../../model/recordings/recordingTypes';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { recordingOf } from '../../testing/mediaRecords';
import { stopCalendar } from '../../testing/stopCalendar';
import { recordingsOfStatus } from './recordingsOfStatus';

const { Failed, Recorded, Recording, Scheduled } = RecordingStatus;

it('takes a planned recording for one under way once its programme is on', () => {
  bindFakeModelContext({ nowMs: () => HOUR_MS });
  const airing = (startMs: number) =>
    new EventObject('show', 'Show', undefined, new Date(startMs), new Date(startMs + HOUR_MS));
  const recordings = [
    recordingOf({ status: Scheduled, event: airing(0.5 * HOUR_MS) }),
    recordingOf({ status: Scheduled, event: airing(2 * HOUR_MS) }),
    recordingOf({ status: Recorded }),
    recordingOf({ status: Failed }),
  ];
  expect(recordingsOfStatus(recordings, [Recording, Recorded])).toEqual([recordings[0], recordings[2]]);
  expect(recordingsOfStatus(recordings, [Scheduled])).toEqual([recordings[1]]);
});

it.each([
  { maker: 'XML', signIn: signedInAtXmlOperator },
  { maker: 'Pellagon', signIn: signedInAtPellagonOperator },
])(
  '$maker: a series has recorded what is being recorded, also where the lists call that planned',
  async ({ signIn }) => {
    stopCalendar();
    const { adapter } = await signIn(DEMO_ACCOUNTS.demo);
    vi.spyOn(mw.configuration, 'ongoingRecordingsAreRecorded', 'get').mockReturnValue(false);
    const parentRecording = (await adapter.getRecordings({ status: [Recorded] })).find(isSeriesRecording);
    const readStates = async (status?: RecordingStatus[]) =>
      new Set((await adapter.getRecordedChildren({ parentRecording, status })).map((child) => child.status));
    expect(await readStates()).toEqual(new Set([Recorded]));
    expect(await readStates([Recorded, Recording])).toEqual(new Set([Recorded, Recording]));
  },
);
