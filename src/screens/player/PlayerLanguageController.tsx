import { mw } from '../../core/mw';
import { PlayerEvent } from '../../playback/playerEvents';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useForceUpdate } from '../../ui/foundation/hooks/useForceUpdate';
import { chooseAudio, chooseSubtitles } from './controls/playerLanguages';
import { LanguageSelectionPopup } from './LanguageSelectionPopup';

/** The languages of what the main player plays. */
export function PlayerLanguageController({ onClose }: { readonly onClose: () => void }) {
  const player = mw.players.main;
  const { forceUpdate } = useForceUpdate();
  useEventListener(PlayerEvent.AudioLanguagesChanged, () => forceUpdate(), player);
  useEventListener(PlayerEvent.SubtitlesChanged, () => forceUpdate(), player);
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
