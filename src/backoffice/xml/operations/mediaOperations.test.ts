import { expect, it } from 'vitest';
import { Picture, PictureMode } from '../../../model/pictures/Picture';
import { createScriptedXmlAdapter } from '../../../testing/scriptedAdapters';

it('asks the back office itself for pictures that are no larger than shown, where no service resizes them', async () => {
  const { adapter } = await createScriptedXmlAdapter([{ id: 'Title' }]);
  const size = { width: 60, height: 0 };
  const ask = (url: string) =>
    adapter.getPictureUrl({ picture: new Picture('poster', url), size, mode: PictureMode.FIT });
  expect(ask('https://bo.example/7?v=2')).toBe('https://bo.example/7?v=2&mode=fit&w=60');
  expect(ask('./avatars/1.png')).toBe('./avatars/1.png');
});
