// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { mw } from '../../core/mw';
import { HOUR_MS } from '../../core/time';
import { TitleObject } from '../../model/media/TitleObject';
import { PVREvent } from '../../model/recordings/recordingTypes';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { airingOf } from '../../testing/mediaRecords';
import { act, renderHook } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { useRecordAction } from './useRecordAction';

// The hook is rendered once and never given new props, so the notification has to be what brings
// about the second answer.
it('says that the programme is being recorded as soon as it is, while nothing else is drawn', () => {
  bindFakeModelContext();
  const event = airingOf(new TitleObject(), new Date(), new Date(Date.now() + HOUR_MS));
  bindServices({
    catalog: serviceWith({ getChannelById: () => ({ isSubscribed: true }) }),
    pvr: serviceWith({}),
    configuration: {},
  });
  const { result } = renderHook(() => useRecordAction(event));
  expect(result.current).toBe(undefined);
  // Changes the programme in place: the object stays the same and no prop or state moves, so React
  // has no reason of its own to draw again.
  Object.defineProperty(event, 'isRecorded', { value: true });
  // `act` lets the render that follows from the notification finish before the answer is read.
  act(() => mw.pvr.notify(PVREvent.PVRRecordingsChanged));
  expect(result.current).toBe('cancelRecording');
});
