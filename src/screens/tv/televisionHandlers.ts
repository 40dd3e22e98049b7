import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { ContentLocation } from '../../playback/playerEvents';
import { RewindDirection } from '../../playback/rewinder/rewinderTypes';
import { openMediaDetails } from '../../ui/frame/navigation/destinations';
import type { Dispatcher } from '../../ui/frame/navigation/navigators';
import { ports } from '../../ui/frame/ports';
import type { PlaybackSteering } from '../player/controls/PlaybackSteering';
import type { PlayerControlsHandlers } from '../player/controls/playerControls';
import { toggleMute } from '../player/controls/toggleMute';
import { togglePictureInPicture } from '../player/controls/togglePictureInPicture';
import { fullScreenControl } from '../player/fullScreen/FullScreenControl';
import { isAtLiveEdge } from '../player/tune/liveEdge';
import type { Tuner } from '../player/tune/Tuner';
import { askToGoLive } from './askToGoLive';

const TAG = 'TvScreen';

interface Equipment {
  readonly tuner: Tuner;
  readonly steering: PlaybackSteering;
  readonly navigation: Dispatcher;
  /** The programme that the viewer sees, which on a paused channel isn't the one that airs. */
  readonly findProgramme: () => Promise<EventObject | undefined>;
  readonly showOverlay: () => void;
  readonly chooseLanguage: () => void;
}

/** What the buttons and keys of television do, apart from those that only one of its forms has. */
export function createTelevisionHandlers({
  tuner,
  steering,
  navigation,
  findProgramme,
  showOverlay,
  chooseLanguage,
}: Equipment): PlayerControlsHandlers {
  const skip = (seconds: number) => {
    if (seconds > 0 && isAtLiveEdge(mw.players.main, seconds)) return tuner.goToLive();
    showOverlay();
    steering.skip(seconds);
  };
  const [step = mw.configuration.playbackSkip] = mw.configuration.playbackRewindSkips;

  return {
    skipBackHandler: () => skip(-step),
    skipForwardHandler: () => skip(step),
    skipSeconds: step,
    fastBackwardsHandler: () => steering.rewind(RewindDirection.FastBackwards),
    fastForwardHandler: () => steering.rewind(RewindDirection.FastForward),
    playPauseHandler: () => steering.togglePause(),
    restartHandler: orLog('Could not restart', () => restart(tuner, steering, findProgramme)),
    goToLiveHandler: (mustConfirm) =>
      void (async () => {
        if (!mustConfirm || (await askToGoLive())) tuner.goToLive();
      })(),
    goToPreviousEvent: orLog('Could not load previous event', () => goToPreviousEvent(tuner)),
    subtitleHandler: chooseLanguage,
    mutePlayerHandler: () => {
      showOverlay();
      toggleMute();
    },
    moreInfoHandler: orLog('Could not open the details', async () => {
      const programme = await findProgramme();
      if (programme) openMediaDetails(navigation, programme, ContentLocation.Zapper);
    }),
    pictureInPictureHandler: togglePictureInPicture,
    fullScreenHandler: fullScreenControl.enterFullScreenMode,
    fullScreenBackHandler: fullScreenControl.exitFullScreenMode,
  };
}

function orLog(failure: string, act: () => Promise<void>): () => void {
  return () => void act().catch((error: unknown) => Log.warn(TAG, failure, error));
}

/** On a live channel, the programme on the screen. */
async function restart(
  tuner: Tuner,
  steering: PlaybackSteering,
  findProgramme: Equipment['findProgramme'],
): Promise<void> {
  const { channel, event } = tuner.getState();
  if (event) return steering.restart();
  const programme = await findProgramme();
  if (programme && tuner.getState().channel === channel) tuner.choose(programme, { position: 0 });
}

/** Shortly before its end, so that the viewer sees how it came out. */
async function goToPreviousEvent(tuner: Tuner): Promise<void> {
  const { event } = tuner.getState();
  if (!event) return;
  const previous = await mw.catalog.getPreviousEvent(event);
  if (previous.isBlocked() && !(await ports.unlock(previous))) return;
  if (tuner.getState().event === event) tuner.choose(previous, { reverseBinge: true });
}
