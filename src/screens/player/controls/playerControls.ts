import { isBigScreen, isDesktopBrowser, isMobile } from '../../../platform/flags';
import type { PlaybackLimitations } from '../../../playback/playbackRecords';
import type { RecordingButtonState } from '../../browse/recording/recordButton';

/** Which of the buttons that steer a playback are shown. */
export interface PlaybackControlsVisibility {
  /** Another stream is on its way. Until it plays, the buttons keep their places, and do nothing. */
  readonly isWaiting?: boolean;
  readonly fastBackwards?: boolean;
  readonly skipBack?: boolean;
  /** Without it the button is there, but disabled. */
  readonly pausePlay?: boolean;
  readonly skipForward?: boolean;
  readonly fastForward?: boolean;
  readonly goToLive?: boolean;
  readonly restart?: boolean;
  /** The choice of languages. */
  readonly subtitles?: boolean;
  readonly volume?: boolean;
  readonly goToPreviousEvent?: boolean;
}

/** What is missing or false is not shown. */
export interface PlayerControlsViewButtonsVisibility {
  readonly playback?: PlaybackControlsVisibility;
  readonly shareMedia?: boolean;
  readonly showEPG?: boolean;
  /** Of the programme. Without it there is no record button. */
  readonly recording?: RecordingButtonState;
  /** What its button has asked for isn't done yet. */
  readonly isRecordingChanging?: boolean;
  /** Shown only where there is a `toggleHandler` too. */
  readonly options?: boolean;
  /** A pay-per-view event that the viewer hasn't bought: it can't be paused, and there is more to read about it. */
  readonly ppvMoreInfo?: boolean;
  readonly episodes?: boolean;
  readonly moreInfo?: boolean;
  /** Puts the picture into a window outside the page, or back. */
  readonly pictureInPicture?: boolean;
  readonly fullscreen?: boolean;
  readonly backFromFullscreen?: boolean;
  readonly collapse?: boolean;
}

/** What a press does is for the screen to say. A button without a handler does nothing. */
export interface PlayerControlsHandlers {
  readonly fastBackwardsHandler?: () => void;
  readonly skipBackHandler?: () => void;
  readonly playPauseHandler?: () => void;
  readonly skipForwardHandler?: () => void;
  /** How far these two go. By default 10 seconds. */
  readonly skipSeconds?: number;
  readonly fastForwardHandler?: () => void;
  /** With true, the viewer is asked before the place in the programme is lost. */
  readonly goToLiveHandler?: (mustConfirm: boolean) => void;
  readonly restartHandler?: () => void;
  readonly recordHandler?: () => void;
  readonly subtitleHandler?: () => void;
  readonly moreInfoHandler?: () => void;
  readonly showEpisodesOverlayHandler?: (isVisible: boolean) => void;
  readonly mutePlayerHandler?: () => void;
  readonly shareMediaHandler?: () => void;
  readonly showEPGHandler?: () => void;
  readonly toggleHandler?: () => void;
  /** Without it there is nowhere to cast to. */
  readonly castHandler?: () => void;
  readonly collapseHandler?: () => void;
  readonly pictureInPictureHandler?: () => void;
  readonly fullScreenHandler?: () => void;
  readonly fullScreenBackHandler?: () => void;
  readonly goToPreviousEvent?: () => void;
}

/** The button at which the focus enters the controls is the one with the highest that can be pressed. */
export enum FocusPriority {
  MoreInfo = 0,
  Subtitles = 1,
  Volume = 2,
  Record = 3,
  Restart = 4,
  PausePlay = 5,
  FastBackwards = 6,
  FastForward = 7,
}

/** While nothing plays. */
export const initialPlaybackControlsVisibility: PlaybackControlsVisibility = { volume: isDesktopBrowser };

/** A big screen winds where there are no pictures to seek by; a finger has no keys, and skips. */
export function createPlaybackControlsVisibility(
  limitations: PlaybackLimitations,
  hasTracks: boolean,
  paused: boolean,
): PlaybackControlsVisibility {
  const { allowSkipBackward = false, allowSkipForward = false, visualSeekSupported } = limitations;
  const winds = isBigScreen && !visualSeekSupported;
  return {
    ...initialPlaybackControlsVisibility,
    restart: isBigScreen && limitations.allowRestart !== false,
    fastBackwards: winds && allowSkipBackward,
    skipBack: isMobile && allowSkipBackward,
    // A call may pause what the viewer can't, who must then be able to play on.
    pausePlay: paused || limitations.allowPause,
    skipForward: isMobile && allowSkipForward,
    fastForward: winds && allowSkipForward,
    goToLive: limitations.allowGoToLive,
    subtitles: hasTracks,
  };
}
