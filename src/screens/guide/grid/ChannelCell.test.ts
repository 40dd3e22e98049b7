// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { channelOf, setCatalogStage } from '../../../testing/catalogStage';
import { failedPictures } from '../../../ui/kit/images/FailedPictures';
import { ChannelCell } from './ChannelCell';

it('has a logo that an outage has kept back once pictures can be had, but not that of another channel', () => {
  const { catalog } = setCatalogStage({ isFeatureSupported: () => false });
  const getPictureUrl = vi.spyOn(catalog, 'getPictureUrl').mockReturnValue('https://pictures.test/logo.png');
  const returns: (() => void)[] = [];
  vi.spyOn(failedPictures, 'await').mockImplementation((_url, onReturn) => {
    returns.push(onReturn);
    return () => {};
  });
  const create = vi.spyOn(document, 'createElement');
  const answer = (event: 'load' | 'error') => create.mock.results.at(-1)?.value.dispatchEvent(new Event(event));
  const cell = new ChannelCell();
  cell.show(channelOf('news'), false);
  cell.showLogo();
  answer('error');
  returns[0]?.();
  answer('load');
  expect(cell.element.querySelector('img')).not.toBeNull();

  cell.show(channelOf('sport'), false);
  cell.showLogo();
  answer('error');
  cell.show(channelOf('films'), false);
  returns[1]?.();
  expect(getPictureUrl).toHaveBeenCalledTimes(3);
});
