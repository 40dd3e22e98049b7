import { expect, it } from 'vitest';
import { BaseMetadata } from '../../model/media/metadata';
import { TitleObject } from '../../model/media/TitleObject';
import { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingType } from '../../model/recordings/recordingTypes';
import { bindFakeAdapterContext } from '../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { isViewedCompletely } from './bookmarks';

it.each([
  { limit: 95, duration: 100, seconds: 96, isOver: true },
  { limit: 95, duration: 100, seconds: 95, isOver: false },
  { limit: 95, duration: 0, seconds: 95, isOver: false },
  { limit: 0, duration: 100, seconds: 96, isOver: false },
  { limit: 0, duration: 100, seconds: 100, isOver: true },
  { limit: 100, duration: 100, seconds: 100, isOver: true },
  { limit: 1, duration: 100, seconds: 2, isOver: true },
  { limit: 0.95, duration: 100, seconds: 96, isOver: true },
  { limit: 0.95, duration: 100, seconds: 95, isOver: false },
])('at a limit of $limit, what takes $duration s and was left at $seconds s has been watched: $isOver', (facts) => {
  const { limit, duration, seconds, isOver } = facts;
  bindFakeMiddleware({ configuration: { completelyWatchedPercentage: limit } });
  bindFakeAdapterContext();
  const film = Object.assign(new TitleObject('film'), { metadata: Object.assign(new BaseMetadata(), { duration }) });
  const recording = Object.assign(new RecordingObject('recording', RecordingType.Single, ''), { duration });
  expect([film, recording].map((media) => isViewedCompletely(media, seconds))).toEqual([isOver, isOver]);
});
