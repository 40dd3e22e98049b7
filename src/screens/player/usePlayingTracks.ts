import { mw } from '../../core/mw';
import { PlayerEvent } from '../../playback/playerEvents';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useForceUpdate } from '../../ui/foundation/hooks/useForceUpdate';

/** What can be heard and read with that which the main player plays, and which of it is chosen. */
export function usePlayingTracks() {
  const player = mw.players.main;
  const { forceUpdate } = useForceUpdate();
  useEventListener(PlayerEvent.AudioLanguagesChanged, () => forceUpdate(), player);
  useEventListener(PlayerEvent.SubtitlesChanged, () => forceUpdate(), player);
  const audio = player.getAudioLanguages();
  const subtitles = player.getSubtitleLanguages();
  return {
    audio: audio.tracks,
    subtitles: subtitles.tracks,
    selectedAudio: audio.tracks[audio.currentTrack],
    selectedSubtitle: subtitles.tracks[subtitles.currentTrack],
  };
}
