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

it.each([
  { type: 'smooth', url: 'https://clips.example/film', isTaken: false },
  // As the XML back office tells of a preview.
  { type: 'https://clips.example/film.m3u8', url: 'https://clips.example/film.m3u8', isTaken: true },
])('takes a clip called "$type": $isTaken', ({ type, url, isTaken }) => {
  const stream = new PlaybackStreamObject('clip', type, url);
  expect(PlatformTrackSelector.selectSupportedStream([stream]) === stream).toBe(isTaken);
});
