import { expect, it } from 'vitest';
import { PlaybackStreamObject } from '../model/media/PlaybackStreamObject';
import { PlatformTrackSelector } from './PlatformTrackSelector';

it.each([
  [['mp4', 'HLS', 'dash'], 'dash'],
  [['application/x-mpegURL', 'DASH_WIDEVINE'], 'DASH_WIDEVINE'],
  [['video/mp4', 'm3u8'], 'm3u8'],
  [['smooth', ''], 'smooth'],
])('of a live event in %j it takes "%s"', (types, taken) => {
  const streams = types.map((type) => new PlaybackStreamObject('event', type, ''));
  expect(PlatformTrackSelector.selectSupportedStream(streams)?.type).toBe(taken);
});

it('takes no clip whose format it doesn’t know', () => {
  const stream = new PlaybackStreamObject('clip', 'smooth', 'https://clips.example/Manifest');
  expect(PlatformTrackSelector.selectSupportedStream([stream])).toBeUndefined();
});
