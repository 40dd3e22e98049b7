import { expect, it, vi } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { ChannelObject } from '../../model/media/ChannelObject';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { episodeOf } from '../../testing/mediaRecords';
import { getFullMedia, getMillisecondsToEndOfCurrentEvent } from './mediaLookups';

const channel = new ChannelObject('one', 'One', '', 1);

it('fetches a title anew from its own vendor, and leaves a channel as it is', async () => {
  const getTitleById = vi.fn(async () => episodeOf());
  bindFakeMiddleware({ catalog: { getTitleById } });
  await getFullMedia(Object.assign(episodeOf(), { vendor: 'second' }));
  expect(getTitleById).toHaveBeenCalledWith('episode', { vendor: 'second' });
  expect(await getFullMedia(channel)).toBe(channel);
});

it('has no time to the end of an event in a gap of the guide, but passes other failures on', async () => {
  const getCurrentEvent = vi.fn().mockRejectedValue(new MWError(MWErrorType.HttpTimeout));
  getCurrentEvent.mockRejectedValueOnce(new MWError(MWErrorType.EPGEventNotFound));
  bindFakeMiddleware({ catalog: { getCurrentEvent } });
  expect(await getMillisecondsToEndOfCurrentEvent(channel)).toBeUndefined();
  await expect(getMillisecondsToEndOfCurrentEvent(channel)).rejects.toMatchObject({ type: MWErrorType.HttpTimeout });
});
