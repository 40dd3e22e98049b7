import { expect, it } from 'vitest';
import { HOUR_MS } from '../../core/time';
import { EventObject } from '../../model/media/EventObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { recordingOf } from '../../testing/mediaRecords';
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
