import { mw } from '../../core/mw';
import type { Track, TrackList } from '../../platform/nativePlayer';
import { AUDIO_DESCRIPTION } from '../../platform/nativePlayer';
import { areLanguagesEqual } from './LanguageUtils';
import { NormalizedLanguageCode } from './NormalizedLanguageCode';

export function isTrackSupported(track: Track): boolean {
  return track.supported ?? true;
}

/** Closed captions also tell what is heard besides speech. */
export function isCcTrack(track: Track): boolean {
  return track.type.toLowerCase().startsWith('cc');
}

export function areTracksEqual(first: Track, second: Track | undefined): boolean {
  return (
    first.id === second?.id &&
    first.language === second.language &&
    first.codec === second.codec &&
    first.type === second.type
  );
}

export function areTrackListsEqual(first: readonly Track[], second: readonly Track[]): boolean {
  return first.length === second.length && first.every((track, index) => areTracksEqual(track, second[index]));
}

/** The counterpart of a track of another list: of its language, and if possible of its type. */
export function findMatchingSubtitleTrack(tracks: readonly Track[], wanted: Track): Track | undefined {
  const candidates = tracks.filter(({ language }) => areLanguagesEqual(language, wanted.language));
  return candidates.find(({ type }) => type === wanted.type) ?? candidates[0];
}

/** One in the language of the current profile: that which plays, if it will do. */
export function getDefaultAudioTrack({ tracks, currentTrack }: TrackList): Track | undefined {
  const wanted = mw.customer.currentProfile?.audioLanguage;
  const supported = tracks.filter(isTrackSupported);
  const plain = supported.filter(({ type }) => type !== AUDIO_DESCRIPTION);
  const current = plain.filter((track) => track === tracks[currentTrack]);
  return findInLanguage([...current, ...plain, ...supported], wanted);
}

/** The one that the current profile asks for, or else the entry that turns subtitles off. */
export function getDefaultSubtitlesTrack(tracks: readonly Track[]): Track | undefined {
  const { audioLanguage, subtitleLanguage, ccEnabled } = mw.customer.currentProfile ?? {};
  const captions = tracks.filter(isCcTrack);
  const wanted = ccEnabled
    ? (findInLanguage(captions, audioLanguage) ?? findInLanguage(captions, subtitleLanguage) ?? captions[0])
    : findInLanguage(tracks, subtitleLanguage);
  return wanted ?? tracks.find(({ language }) => language === NormalizedLanguageCode.Off);
}

function findInLanguage(tracks: readonly Track[], wanted: string | null | undefined): Track | undefined {
  return wanted ? tracks.find(({ language }) => areLanguagesEqual(language, wanted)) : undefined;
}
