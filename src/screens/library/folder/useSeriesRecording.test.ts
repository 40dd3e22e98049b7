// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { SeriesType } from '../../../model/media/mediaTypes';
import { BaseMetadata } from '../../../model/media/metadata';
import { SeriesObject } from '../../../model/media/SeriesObject';
import { RecordingStatus, RecordingType } from '../../../model/recordings/recordingTypes';
import { recordingOf } from '../../../testing/mediaRecords';
import { calculatePossibleActions } from './useSeriesRecording';

it.each([
  { status: RecordingStatus.Suspended, kind: SeriesType.Series, actions: ['Resume'] },
  { status: RecordingStatus.Active, kind: SeriesType.Series, actions: ['Cancel', 'Update'] },
  { status: RecordingStatus.Active, kind: SeriesType.VirtualSeries, actions: [] },
  { status: RecordingStatus.Recorded, kind: SeriesType.Series, actions: [] },
])('offers $actions for a $kind that is $status', ({ status, kind, actions }) => {
  const series = new SeriesObject('series', 'Series', new BaseMetadata(), kind);
  expect(calculatePossibleActions(recordingOf({ recordingType: RecordingType.Series, status, series }))).toEqual(
    actions,
  );
});
