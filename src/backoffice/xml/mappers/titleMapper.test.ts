import { expect, it } from 'vitest';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { titleFromJson } from './titleMapper';

it.each([
  { supported: undefined, played: 'https://clips.example/1' },
  { supported: 1, played: 'https://clips.example/2.m3u8' },
])('of a preview the supported stream plays, or else the first: $played', ({ supported, played }) => {
  bindFakeModelContext({ selectSupportedStream: (streams) => streams[supported ?? streams.length] });
  const Location = ['1', '2.m3u8'].map((file) => ({ type: 'sessionless', Uri: `https://clips.example/${file}` }));
  const preview = { id: 'clip', Contents: { Content: { id: 'stream', PlayInfos: { Location } } } };
  const [clip] = titleFromJson({ id: 'film', Previews: { Title: preview } }).previews;
  expect(clip?.getPlayable()?.getUrl()).toBe(played);
});
