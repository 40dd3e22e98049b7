import { useReducer } from 'react';
import { mw } from '../../core/mw';
import { PlayerEvent } from '../../playback/playerEvents';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { chooseAudio, chooseSubtitles } from './controls/playerLanguages';
import { LanguageSelectionPopup } from './LanguageSelectionPopup';

/** The languages of what the main player plays. */
export function PlayerLanguageController({ onClose }: { readonly onClose: () => void }) {
  const player = mw.players.main;
  const [, render] = useReducer((count: number) => count + 1, 0);
  useEventListener(PlayerEvent.AudioLanguagesChanged, () => render(), player);
  useEventListener(PlayerEvent.SubtitlesChanged, () => render(), player);
  const audio = player.getAudioLanguages();
  const subtitles = player.getSubtitleLanguages();
  return (
    <LanguageSelectionPopup
      visible
      audio={audio.tracks}
      subtitles={subtitles.tracks}
      selectedAudio={audio.tracks[audio.currentTrack]}
      selectedSubtitle={subtitles.tracks[subtitles.currentTrack]}
      onAudioSelected={chooseAudio}
      onSubtitlesSelected={chooseSubtitles}
      onClose={onClose}
    />
  );
}
