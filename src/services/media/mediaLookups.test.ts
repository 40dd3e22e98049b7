/*
 * Checks that getFullMedia asks the catalog for a title with its own vendor and for playback, and
 * hands a channel back untouched.
 */
import { expect, it, vi } from 'vitest';
import { ChannelObject } from '../../model/media/ChannelObject';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { episodeOf } from '../../testing/mediaRecords';
import { getFullMedia } from './mediaLookups';

const channel = new ChannelObject('one', 'One', '', 1);

it('fetches a title anew from its own vendor, and leaves a channel as it is', async () => {
  const getTitleById = vi.fn(async () => episodeOf());
  bindFakeMiddleware({ catalog: { getTitleById } });
  await getFullMedia(Object.assign(episodeOf(), { vendor: 'second' }));
  expect(getTitleById).toHaveBeenCalledWith('episode', { vendor: 'second', isToPlay: true });
  // No lookup for channels is bound, and toBe demands the same object.
  expect(await getFullMedia(channel)).toBe(channel);
});
