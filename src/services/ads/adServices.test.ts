/*
 * Checks which slot and which details are sent to the advertising platform, and when a request is
 * refused. Each test goes through `ask`, which binds a fake platform and configuration and calls
 * the service with a made-up content.
 */
import { expect, it, vi } from 'vitest';
import { MWErrorType } from '../../core/errorTypes';
import { ChannelObject } from '../../model/media/ChannelObject';
import { ContentObject } from '../../model/media/ContentObject';
import { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { AdService } from './adServices';

const SLOTS = { notExceeding30min: 'short', notExceeding60min: 'middle', exceeding60min: 'long' };
const RATED = { pcRatings: [{ authority: 'Board', value: 'PG' }] };

/**
 * The promise of the headers is returned without waiting, so that a test can expect it to resolve
 * or to reject.
 */
function ask(media: MediaObject, duration: number, externalIds = { caid: 'ca-1' }) {
  const getAds = vi.fn(async () => 'parameters');
  bindFakePlatform({ amazonAds: { getAds } });
  bindFakeMiddleware({
    configuration: { amazonFireTVAdsEnabled: true, amazonAdIds: SLOTS },
    catalog: { getChannelById: (id) => new ChannelObject(id, `Channel ${id}`, '', 7) },
  });
  const headers = new AdService().getAdHeaders(
    Object.assign(new ContentObject('content'), { duration, externalIds }),
    media,
  );
  return { headers, getAds };
}

// The first two cases lie on either side of the rounding: 1829 s is 30.48 minutes and rounds to
// 30, while 1830 s is exactly 30.5 and rounds up to 31. The third, 61 minutes, is past the upper
// limit of 60.
it.each([
  { duration: 30 * 60 + 29, slot: 'short' },
  { duration: 30 * 60 + 30, slot: 'middle' },
  { duration: 61 * 60, slot: 'long' },
])('asks for the "$slot" advertisements of a film of $duration s', async ({ duration, slot }) => {
  const film = Object.assign(new TitleObject('film'), RATED);
  film.metadata.imdbGenres = ['Drama'];
  const { headers, getAds } = ask(film, duration);
  expect(await headers).toEqual({ aps_params: 'parameters' });
  expect(getAds).toHaveBeenCalledWith({
    adId: slot,
    content: { id: 'ca-1', rating: 'PG', genres: ['Drama'], duration },
  });
});

it('names the channel of a programme, and asks nothing without an id or a rating', async () => {
  // The programme carries just the channel id '7'; the name expected below has to come from the
  // catalog.
  const programme = new EventObject('news', 'News', undefined, undefined, undefined, '7');
  const { headers, getAds } = ask(Object.assign(programme, RATED), 60);
  await headers;
  expect(getAds).toHaveBeenCalledWith({ adId: 'short', content: expect.objectContaining({ channel: 'Channel 7' }) });

  const refusal = { type: MWErrorType.InvalidParameter };
  // The rating was assigned to this same object above, so the empty id is the reason for the
  // refusal.
  await expect(ask(programme, 60, { caid: '' }).headers).rejects.toMatchObject(refusal);
  // Here the id is present and the film has no rating.
  await expect(ask(new TitleObject('film'), 60).headers).rejects.toMatchObject(refusal);
});
