import { expect, it } from 'vitest';
import { BaseMetadata } from '../../model/media/metadata';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakeAdapterContext } from '../../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { isViewedCompletely } from './bookmarks';

it.each([
  { duration: 100, seconds: 96, isOver: true },
  { duration: 100, seconds: 95, isOver: false },
  { duration: 0, seconds: 95, isOver: false },
])('a film of $duration s that was left at $seconds s has been watched: $isOver', ({ duration, seconds, isOver }) => {
  bindFakeMiddleware({ configuration: { completelyWatchedPercentage: 95 } });
  bindFakeAdapterContext();
  const film = Object.assign(new TitleObject('film'), { metadata: Object.assign(new BaseMetadata(), { duration }) });
  expect(isViewedCompletely(film, seconds)).toBe(isOver);
});
