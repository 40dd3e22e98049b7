/*
 * Checks when a viewer of a programme that is still on air counts as having caught up with the
 * broadcast.
 */
import { expect, it } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import type { PlaybackParameters } from '../../../playback/playbackRecords';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf } from '../../../testing/mediaRecords';
import { isAtLiveEdge } from './liveEdge';

// The programme began 1800 s ago. An end at 1780 is 20 s behind the broadcast, within the two
// minutes allowed, and 1775 lies past 1780 - 10 while 1000 doesn't. An end at 10 is 1790 s behind,
// so position 5 fails although it is near that end.
it.each([
  { where: 'close to the end of what has aired', position: 1775, endPosition: 1780, expected: true },
  { where: 'far from it', position: 1000, endPosition: 1780, expected: false },
  { where: 'in its first moments, with which an older stream ends', position: 5, endPosition: 10, expected: false },
])('half an hour after the start, a viewer $where has caught up: $expected', ({ expected, ...place }) => {
  bindFakeModelContext({});
  const nowMs = Date.now();
  const media = airingOf(new TitleObject(), new Date(nowMs - 1_800_000), new Date(nowMs + 1_800_000));
  const parameters: PlaybackParameters = { beginPosition: 0, audioMuted: false, duration: 3600, ...place };
  expect(isAtLiveEdge({ getCurrentMedia: () => media, getParameters: () => parameters })).toBe(expected);
});
