import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ContentType } from '../../model/media/mediaTypes';
import { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingType } from '../../model/recordings/recordingTypes';
import { playable, setUpOnDemand } from '../../testing/onDemandStage';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('starts a recording at its beginning, and keeps its bookmark', async () => {
  const { start, stop, native, saved } = setUpOnDemand();
  await start(playable(new RecordingObject('recording', RecordingType.Single, '')));
  expect(native.records[0]).toMatchObject({ contentType: ContentType.NPVR, position: 0 });
  native.report('positionChanged', { beginPosition: 0, endPosition: 2700, position: 70 });
  await stop();
  expect(saved[0]?.slice(0, 2)).toEqual(['recording', 70]);
});
