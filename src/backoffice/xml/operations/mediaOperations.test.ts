import { expect, it } from 'vitest';
import { Picture, PictureMode } from '../../../model/pictures/Picture';
import { jsonResponse } from '../../../platform/fake/ScriptedHttp';
import { failure } from '../../../testing/failure';
import { createScriptedXmlAdapter } from '../../../testing/scriptedAdapters';

it('asks the back office itself for pictures that are no larger than shown, where no service resizes them', async () => {
  const { adapter } = await createScriptedXmlAdapter([{ id: 'Title' }]);
  const size = { width: 60, height: 0 };
  const ask = (url: string) =>
    adapter.getPictureUrl({ picture: new Picture('poster', url), size, mode: PictureMode.FIT });
  expect(ask('https://bo.example/7?v=2')).toBe('https://bo.example/7?v=2&mode=fit&w=60');
  expect(ask('./avatars/1.png')).toBe('./avatars/1.png');
});

it('says of a programme that is gone that it is, though the answer is a good one', async () => {
  const { adapter, http } = await createScriptedXmlAdapter([{ id: 'Event' }]);
  http.on('https://bo.example/', jsonResponse({ Event: {} }));
  await expect(adapter.getEventById('gone')).rejects.toMatchObject(failure('HttpNotFound'));
});
