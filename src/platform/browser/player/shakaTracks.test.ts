import type shaka from 'shaka-player';
import { expect, it, vi } from 'vitest';
import { preferPlainSound, readAudioTracks, readSubtitleTracks, selectSubtitleTrack } from './shakaTracks';

function setUp({ texts = [], sounds = [] }: { texts?: object[]; sounds?: object[] }) {
  let textTracks = texts.map((track, id) => ({
    id,
    kind: 'subtitle',
    codecs: '',
    forced: false,
    active: false,
    ...track,
  }));
  const player = {
    getTextTracks: () => textTracks,
    getAudioTracks: () => sounds.map((sound) => ({ language: 'en', roles: [], active: false, ...sound })),
    selectTextTrack(chosen: shaka.extern.TextTrack | null) {
      textTracks = textTracks.map((track) => ({ ...track, active: track.id === chosen?.id }));
    },
  } as unknown as shaka.Player;
  return { player, findShown: () => textTracks.find(({ active }) => active)?.id };
}

it('forced subtitles are no choice, and are shown while there are no others', () => {
  const texts = [{ language: 'he', forced: true }, { language: 'en', forced: true, active: true }, { language: 'en' }];
  const { player, findShown } = setUp({ texts, sounds: [{ language: 'he' }, { language: 'en', active: true }] });
  const { tracks, currentTrack } = readSubtitleTracks(player);
  expect([tracks.map(({ language }) => language), currentTrack]).toEqual([['off', 'en'], 0]);
  const shown = [...tracks].reverse().map((track) => {
    selectSubtitleTrack(player, track);
    return findShown();
  });
  expect(shown).toEqual([2, 1]);
});

it('tells a sound for the blind by its role or by its purpose', () => {
  const sounds = [{ accessibilityPurpose: 'visually impaired' }, { roles: ['description'] }, { roles: ['main'] }, {}];
  const { tracks } = readAudioTracks(setUp({ sounds }).player);
  expect(tracks.map(({ type }) => type)).toEqual(['description', 'description', 'main', '']);
  expect(new Set(tracks.map(({ id }) => id)).size).toBe(4);
});

it('has the library meet the plain sounds first, and those for the blind where there are no others', () => {
  const create = vi.fn();
  const criteria = preferPlainSound(() => ({ create }) as Partial<shaka.extern.AdaptationSetCriteria> as never)();
  const variants = [{ roles: ['description'] }, { roles: [] }, null, { roles: ['main'] }].map((audio) => ({ audio }));
  const [description, ...plain] = variants as shaka.extern.Variant[];
  criteria.create(variants as shaka.extern.Variant[]);
  expect(create).toHaveBeenCalledWith([...plain, description]);
});
