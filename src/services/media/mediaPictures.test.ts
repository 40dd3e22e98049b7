/*
 * Checks through a fake catalog which type and mode getPictureUrl asks for, and that a missing
 * address gives null.
 */
import { expect, it } from 'vitest';
import { ChannelObject } from '../../model/media/ChannelObject';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { game } from '../../testing/mediaRecords';
import { getPictureUrl } from './mediaPictures';

const channel = new ChannelObject('one', 'One', '', 1);

it('asks for the picture of the orientation of its place', () => {
  bindFakeMiddleware({
    catalog: { getPictureUrl: ({ media, type, mode }) => (media === channel ? '' : `${type} ${mode}`) },
  });
  // Equal sides count as horizontal; only a greater height, as in 2 by 3, asks for the vertical
  // picture.
  expect(getPictureUrl(game(), { width: 2, height: 2 })).toEqual({ uri: 'horizontal fit' });
  expect(getPictureUrl(game(), { width: 2, height: 3 })).toEqual({ uri: 'vertical fit' });
  expect(getPictureUrl(channel, { width: 2, height: 2 })).toBeNull();
});
