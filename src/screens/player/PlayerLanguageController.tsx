import { chooseAudio, chooseSubtitles } from './controls/playerLanguages';
import { LanguageSelectionPopup } from './LanguageSelectionPopup';
import { usePlayingTracks } from './usePlayingTracks';

/** The languages of what the main player plays. */
export function PlayerLanguageController({ onClose }: { readonly onClose: () => void }) {
  return (
    <LanguageSelectionPopup
      visible
      {...usePlayingTracks()}
      onAudioSelected={chooseAudio}
      onSubtitlesSelected={chooseSubtitles}
      onClose={onClose}
    />
  );
}
