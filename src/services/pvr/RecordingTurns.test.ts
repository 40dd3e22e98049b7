import { expect, it, onTestFinished, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import { EventObject } from '../../model/media/EventObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { RecordingTurns } from './RecordingTurns';

it('asks as a recording begins and as its guard time ends, and once more where there was no answer', async () => {
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  bindFakeMiddleware({ configuration: { keepStatesOfRecordings: true } });
  const event = new EventObject('film', '', undefined, new Date(HOUR_MS), new Date(2 * HOUR_MS));
  const tensOfMinutes: number[] = [];
  const turns = new RecordingTurns(() => {
    tensOfMinutes.push(Math.floor(Date.now() / MINUTE_MS / 10));
    // The first question fails.
    const status = Date.now() < 2 * HOUR_MS ? RecordingStatus.Recording : RecordingStatus.Recorded;
    if (tensOfMinutes.length > 1) turns.follow([{ event, status }]);
  });
  turns.follow([{ event, status: RecordingStatus.Scheduled, guardTimeStart: 0, guardTimeEnd: 30 }]);
  await vi.advanceTimersByTimeAsync(4 * HOUR_MS);
  expect(tensOfMinutes).toEqual([6, 6, 15]);
});
