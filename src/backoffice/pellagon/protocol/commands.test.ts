import { expect, test } from 'vitest';
import { appendOptionsToUrl } from '../../../core/url';
import { command } from './commands';
import { QdxTvPlaybackType } from './vocabulary';

const airTimes = { fromMs: 1000, toMs: 2000 };

test.each([
  [command('tv_get_events', ['a', 'b'], airTimes), 'cmd=tv_get_events&chn=a%2Cb&from=1000&to=2000'],
  [command('tv_get_channels'), 'cmd=tv_get_channels&urls=true'],
  [
    command('tv_play_lease_new', 'e', 'tv', QdxTvPlaybackType.SOTV),
    'cmd=tv_play_lease_new&event=e&device=tv&type=SOTV',
  ],
  [command('tv_play_lease_new', 'c', 'tv', QdxTvPlaybackType.PLTV), 'cmd=tv_play_lease_new&chn=c&device=tv&type=PLTV'],
  [command('vod_folder_media', 'f', 'v', { size: 0 }), 'cmd=vod_folder_media&distinct=series&mf=f&mv=v&nidx=0'],
  [command('vod_search_media', { phrase: 'x' }, 'v'), 'cmd=vod_search_media&distinct=series&kwds=x&mv=v'],
])('$0.name says what it must, and nothing that it has no value for', ({ queryParams }, expected) => {
  expect(appendOptionsToUrl('', queryParams).slice(1)).toEqual(expected);
});

test('a purchase is sent once, and its password kept out of the log', () => {
  const purchase = command('vod_purchase_media', 'm', 'v', { uid: 'u', psw: 'p' });
  expect(purchase).toMatchObject({ secret: true, doNotRepeat: true });
});
