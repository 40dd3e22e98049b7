import { beforeAll, beforeEach, expect, it } from 'vitest';
import { t } from '../../../i18n/i18n';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import { ChannelObject } from '../../../model/media/ChannelObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { recordingOf } from '../../../testing/mediaRecords';
import { toPlainText } from '../../../testing/plainText';
import { describeRecordingLimitations } from './recordingFacts';

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));
beforeEach(() => {
  const findChannel = (id: string) => (id === 'one' ? new ChannelObject(id, 'One', '', 1) : undefined);
  bindFakeMiddleware({ catalog: { getChannelById: findChannel } });
});

const { Active, Suspended, Scheduled } = RecordingStatus;
const series = { status: Active, channelId: 'one', seedSeriesNumber: 0, guardTimeEnd: 5 };
const child = { status: Scheduled, parentRecordingId: 'series', guardTimeStart: 10 };

it.each<[string, Partial<RecordingObject> | undefined, Partial<RecordingObject> | undefined, string]>([
  ['nothing recorded', undefined, undefined, ''],
  [
    'guard times of less and more than a minute',
    { guardTimeStart: 0.5, guardTimeEnd: 2 },
    undefined,
    'Recording starts 30 s earlier · Recording ends 2 min later',
  ],
  ['a suspended recording', { status: Suspended, guardTimeStart: 5 }, undefined, ''],
  [
    'a series alone, also from a season without a number',
    undefined,
    series,
    'Recorded from season 0 on · Recorded on One only · Recording ends 5 min later',
  ],
  [
    'its child, which keeps to the series',
    child,
    { ...series, channelId: 'gone' },
    'Recorded from season 0 on · Recording ends 5 min later',
  ],
  ['a recording of its own beside that of the series', { guardTimeStart: 1 }, series, 'Recording starts 1 min earlier'],
  [
    'the child of a series that has been cancelled',
    child,
    { ...series, status: Suspended },
    'Recording starts 10 min earlier',
  ],
])('tells of %s', (_, single, ofSeries, text) => {
  const recordings = {
    singleRecording: single && recordingOf(single),
    seriesRecording: ofSeries && recordingOf(ofSeries),
  };
  expect(toPlainText(describeRecordingLimitations(recordings, t))).toBe(text);
});
