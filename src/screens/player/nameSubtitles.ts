import type { Translate } from '../../i18n/i18n';
import type { Track } from '../../platform/nativePlayer';
import { NormalizedLanguageCode } from '../../playback/tracks/NormalizedLanguageCode';
import { isCcTrack } from '../../playback/tracks/tracks';

/** By their language and by what they are for. `nameLanguage` is that of `useLanguageNames`. */
export function nameSubtitles(track: Track, nameLanguage: (code: string) => string, t: Translate): string {
  if (track.language) return `${nameLanguage(track.language)}${isCcTrack(track) ? '(CC)' : ''}`;
  return isCcTrack(track) ? t('settings.closedCaptions') : nameLanguage(NormalizedLanguageCode.Off);
}
