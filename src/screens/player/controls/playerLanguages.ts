import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Track, TrackList } from '../../../platform/nativePlayer';
import { areLanguagesEqual } from '../../../playback/tracks/LanguageUtils';
import { NormalizedLanguageCode } from '../../../playback/tracks/NormalizedLanguageCode';
import { areTracksEqual, isCcTrack } from '../../../playback/tracks/tracks';

const TAG = 'PlayerLanguageController';

const logFailure = (error: unknown) => Log.error(TAG, 'Error changing the language:', error);

/** A choice holds at once, and for all that the profile plays afterwards. */
export function chooseAudio(track: Track): void {
  mw.players.main.setCurrentAudioLanguageTrack(track).catch(logFailure);
  storeLanguage('audioLanguage', track);
}

export function chooseSubtitles(track: Track): void {
  showSubtitles(track);
  storeLanguage('subtitleLanguage', track);
}

/** A track may have no language: whoever has chosen a real one keeps that for what comes. */
function storeLanguage(name: 'audioLanguage' | 'subtitleLanguage', { language }: Track): void {
  const profile = mw.customer.currentProfile;
  const isUnknown = areLanguagesEqual(language, NormalizedLanguageCode.Und);
  if (!profile || (isUnknown && profile[name] && profile[name] !== NormalizedLanguageCode.Off)) return;
  profile.setModifiableProperty(name, language).catch(logFailure);
}

function showSubtitles(track: Track): void {
  mw.players.main.setCurrentSubtitleTrack(track).catch(logFailure);
  mw.customer.currentProfile?.setModifiableProperty('ccEnabled', isCcTrack(track)).catch(logFailure);
}

/**
 * Closed captions in the language that is heard, or if need be in none, and off again. The language that the profile has
 * for subtitles stays.
 */
export function toggleCC(): void {
  const player = mw.players.main;
  const subtitles = player.getSubtitleLanguages();
  const audio = findCurrent(player.getAudioLanguages());
  const captions = subtitles.tracks.filter(isCcTrack);
  const target =
    (audio && captions.find(({ language }) => areLanguagesEqual(language, audio.language))) ??
    captions.find(({ language }) => language === '');
  const isOn = target && areTracksEqual(target, findCurrent(subtitles));
  const choice = isOn ? subtitles.tracks.find(({ language }) => language === NormalizedLanguageCode.Off) : target;
  if (choice) showSubtitles(choice);
  else Log.warn(TAG, isOn ? 'There is no way to turn closed captions off' : 'There are no closed captions');
}

/** The first one comes after the last. */
export function setNextAudioTrack(): void {
  const { tracks, currentTrack } = mw.players.main.getAudioLanguages();
  const next = tracks[(currentTrack + 1) % tracks.length];
  if (next && tracks.length > 1 && tracks[currentTrack]) chooseAudio(next);
}

function findCurrent({ tracks, currentTrack }: TrackList): Track | undefined {
  return tracks[currentTrack];
}
