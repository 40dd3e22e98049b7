import { ContentType } from '../../../model/media/mediaTypes';
import { useDebounce } from '../../../ui/foundation/hooks/useDebounce';
import { fullScreenControl } from '../fullScreen/FullScreenControl';
import type { PlaybackStatus } from '../tune/SteadyPlayback';
import { needsNotice } from '../tune/SteadyPlayback';
import type { PlaybackSteering } from './PlaybackSteering';

const DOUBLE_CLICK_MS = 300;

/** What a mouse does with the picture: a click pauses, and two fill the screen. */
export function usePictureClicks(steering: PlaybackSteering, status: PlaybackStatus) {
  const togglePause = () => steering.togglePause();
  const togglePauseSoon = useDebounce(togglePause, DOUBLE_CLICK_MS);
  return {
    onClick() {
      // The browser has waited for it, or there is only a notice to click beside.
      if (status.isSoundWithheld || needsNotice(status)) return;
      // Even the shortest pause would take the viewer out of the broadcast.
      if (steering.getState().contentType === ContentType.LIVE) void togglePauseSoon();
      else togglePause();
    },
    onDoubleClick() {
      togglePauseSoon.abort();
      fullScreenControl.toggleFullScreenMode();
    },
  };
}
