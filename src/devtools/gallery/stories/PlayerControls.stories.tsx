/*
 * Shows the player controls over a plain background, with a sample film and a progress bar that
 * can be dragged. The arguments decide which buttons are visible, and the button handlers only
 * log, so nothing plays. Time is the one thing that moves: a drag reports its position to
 * userTime, and the end of the drag copies it to currentTime, which feeds the bar and its left
 * label.
 */
import { useState } from 'react';
import { formatContinueWatching } from '../../../i18n/wording/clocks';
import { isMobile } from '../../../platform/flags';
import { RecordingButtonState } from '../../../screens/browse/recording/recordButton';
import { MediaDetails } from '../../../screens/player/controls/MediaDetails';
import { PlayerControlsView } from '../../../screens/player/controls/PlayerControlsView';
import { PlayerProgressBar } from '../../../screens/player/controls/PlayerProgressBar';
import type { PlayerControlsHandlers } from '../../../screens/player/controls/playerControls';
import { View } from '../../../ui/foundation/elements/View';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { sampleFilm } from '../sampleFilm';

/**
 * In seconds: 5400 is an hour and a half. It is both the end of the bar and its right label.
 */
const LENGTH_S = 5400;
const film = sampleFilm('The Lighthouse Letters');
const styles = createStyles({ picture: { ...defaultStyles.fill, backgroundColor: '#36566b' } });

/**
 * Every handler logs under its own name and leaves the arguments alone, so pressing pause doesn't
 * change the paused argument.
 */
const handlers: PlayerControlsHandlers = {
  playPauseHandler: action('playPause'),
  skipBackHandler: action('skipBack'),
  skipForwardHandler: action('skipForward'),
  fastBackwardsHandler: action('fastBackwards'),
  fastForwardHandler: action('fastForward'),
  recordHandler: action('record'),
  toggleHandler: action('toggle'),
  subtitleHandler: action('subtitle'),
  goToLiveHandler: action('goToLive'),
  restartHandler: action('restart'),
};

/**
 * Each flag is independent: ppvMoreInfo isn't switched on by everyButton.
 */
interface Args {
  readonly everyButton: boolean;
  readonly ppvMoreInfo: boolean;
  readonly paused: boolean;
}

/**
 * The bar runs from 0 to 5400, but only 600 to 4800 is seekable, so it has a stretch at either end
 * that can't be reached. The first ad break starts and ends at 2700 and has no length, while the
 * second lasts 300 seconds, from 3600 to 3900.
 */
function PlayerControls({ everyButton, ppvMoreInfo, paused }: Args) {
  // Starts inside the seekable range and changes only when a drag ends; a cancelled drag is logged
  // and leaves it as it was.
  const [currentTime, setCurrentTime] = useState(1000);
  // Kept apart from currentTime so that the left label, which is formatted from currentTime, holds
  // still during a drag.
  const [userTime, setUserTime] = useState(0);
  const { isLandscape } = useScreenInfo().orientation;
  const more = everyButton;
  // The skip and fast buttons exclude each other by platform. On mobile the skip buttons show in
  // every story and the fast ones in none, even with everyButton. Elsewhere the fast buttons need
  // everyButton and the skip buttons stay hidden. Pause and subtitles are always on.
  const playback = {
    pausePlay: true,
    subtitles: true,
    restart: more,
    goToLive: more,
    goToPreviousEvent: more,
    fastBackwards: more && !isMobile,
    fastForward: more && !isMobile,
    skipBack: isMobile,
    skipForward: isMobile,
  };
  return (
    <View style={styles.picture}>
      <PlayerControlsView
        buttonsVisibility={{
          playback,
          ppvMoreInfo,
          shareMedia: more,
          showEPG: more,
          options: more,
          episodes: more,
          moreInfo: more,
          pictureInPicture: more,
          fullscreen: more,
          recording: more ? RecordingButtonState.RecordingSingle : undefined,
        }}
        handlers={handlers}
        paused={paused}
        landscape={isLandscape}
        renderDetails={(titleLineCount) => <MediaDetails media={film} titleLineCount={titleLineCount} />}
        progressBar={
          <PlayerProgressBar
            currentTime={currentTime}
            startTime={0}
            endTime={LENGTH_S}
            seekableStartTime={600}
            seekableEndTime={4800}
            adBreaks={[
              { start: 2700, end: 2700 },
              { start: 3600, end: 3900 },
            ]}
            leftLabel={formatContinueWatching(currentTime)}
            rightLabel={formatContinueWatching(LENGTH_S)}
            formatUserTime={formatContinueWatching}
            interactive
            step={10}
            onTimeChangedByUser={setUserTime}
            onDragEnd={() => setCurrentTime(userTime)}
            onDragCanceled={action('onDragCanceled')}
          />
        }
      />
    </View>
  );
}

export default defineStories({
  component: PlayerControls,
  args: { everyButton: false, ppvMoreInfo: false, paused: false },
  stories: {
    Default: {},
    EveryButton: { everyButton: true, paused: true },
    PayPerView: { ppvMoreInfo: true },
  },
});
