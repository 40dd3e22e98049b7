import { expect, it } from 'vitest';
import type { Track } from '../../platform/nativePlayer';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import {
  areTrackListsEqual,
  findMatchingSubtitleTrack,
  getDefaultAudioTrack,
  getDefaultSubtitlesTrack,
} from './tracks';

/** From "eng", or "eng/CC608" with a type. */
function track(id: string): Track {
  const [language = '', type = 'text'] = id.split('/');
  return { id, language, type, codec: '' };
}

const tracks = (ids: string) => ids.split(' ').map(track);
const watchAs = (profile: object) => bindFakeMiddleware({ customer: { currentProfile: profile as never } });

it('takes the first sound in the language of the profile that the device can play', () => {
  const list = [track('eng'), { ...track('he'), supported: false }, track('heb'), track('und')];
  watchAs({ audioLanguage: 'he' });
  expect(getDefaultAudioTrack({ tracks: list, currentTrack: -1 })?.id).toBe('heb');
  watchAs({ audioLanguage: '' });
  expect(getDefaultAudioTrack({ tracks: list, currentTrack: -1 })).toBeUndefined();
});

it.each([
  ['en/description en/surround en/main he', 2, 'en/main'],
  ['en/description en/surround en/main he', 3, 'en/surround'],
  ['en/description en/main', 0, 'en/main'],
  ['he en/description', 0, 'en/description'],
])(
  'leaves a sound that will do, and else takes a plain one: of "%s" with %i playing, %s',
  (ids, currentTrack, taken) => {
    watchAs({ audioLanguage: 'en' });
    expect(getDefaultAudioTrack({ tracks: tracks(ids), currentTrack })?.id).toBe(taken);
  },
);

it.each([
  [true, 'off he/cc en/text en/CC608', 'en/CC608'],
  [true, 'off fr/cc he/cc', 'he/cc'],
  [true, 'off he fr/cc', 'fr/cc'],
  [true, 'off he', 'off'],
  [true, 'he', undefined],
  [false, 'off en/cc heb', 'heb'],
  [false, 'off en/cc', 'off'],
])('with captions %s, of "%s" shows %s', (ccEnabled, ids, shown) => {
  watchAs({ audioLanguage: 'en', subtitleLanguage: 'he', ccEnabled });
  expect(getDefaultSubtitlesTrack(tracks(ids))?.id).toBe(shown);
});

it('finds the chosen subtitles in a new list, and tells when a list is new', () => {
  expect(findMatchingSubtitleTrack(tracks('he/cc eng eng/cc'), track('en/cc'))?.id).toBe('eng/cc');
  expect(findMatchingSubtitleTrack(tracks('he/cc eng'), track('en/cc'))?.id).toBe('eng');
  expect(findMatchingSubtitleTrack(tracks('he/cc'), track('en/cc'))).toBeUndefined();
  const others = ['en he', 'he en', 'en', 'en he fr'].map(tracks);
  expect(others.map((other) => areTrackListsEqual(tracks('en he'), other))).toEqual([true, false, false, false]);
});
