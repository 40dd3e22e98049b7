import { isMobile } from '../../../platform/flags';
import { RewindDirection } from '../../../playback/rewinder/rewinderTypes';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { PlayerButton } from './PlayerButton';
import { PlayerButtonType } from './playerButtonConfigs';
import type { PlayerControlsHandlers, PlayerControlsViewButtonsVisibility } from './playerControls';
import { FocusPriority } from './playerControls';

export interface PlaybackControlsProps {
  readonly buttonsVisibility: PlayerControlsViewButtonsVisibility;
  readonly handlers: PlayerControlsHandlers;
  readonly paused?: boolean;
  /** The picture has stood still for a while, or hasn't come. Heeded where the buttons lie in the middle of it. */
  readonly isStalled?: boolean;
  readonly rewindDirection?: RewindDirection;
  readonly isChannelBlocked?: boolean;
}

const styles = createStyles({
  // Time runs to the right in every language.
  row: { flexDirection: 'row', justifyContent: 'center', direction: 'ltr' },
  // Both are as wide, so that the middle button stays where it is whatever stands beside it.
  side: { flexDirection: 'row', flexGrow: 1, flexBasis: 0 },
  left: { justifyContent: 'flex-end' },
});

/** The buttons that move and stop the picture. */
export function PlaybackControls(props: PlaybackControlsProps) {
  const { buttonsVisibility, handlers, paused, rewindDirection, isChannelBlocked } = props;
  const { playback = {}, ppvMoreInfo } = buttonsVisibility;
  const { FastBackwards, FastForward } = RewindDirection;
  const isWorking = isMobile && props.isStalled === true && !paused;
  return (
    <View style={styles.row}>
      <View style={[styles.side, styles.left]}>
        <PlayerButton
          isOverPicture
          isOffered={playback.fastBackwards === true}
          disabled={playback.isWaiting}
          buttonType={PlayerButtonType.Rewind}
          testID="fastBackwards"
          onPress={handlers.fastBackwardsHandler}
          focusPriority={rewindDirection === FastBackwards ? FocusPriority.FastBackwards : undefined}
        />
        <PlayerButton
          isOverPicture
          isOffered={playback.skipBack === true}
          disabled={playback.isWaiting}
          buttonType={PlayerButtonType.SkipBack10}
          seconds={handlers.skipSeconds}
          testID="skip_back_10"
          onPress={handlers.skipBackHandler}
        />
      </View>
      {!isChannelBlocked && !ppvMoreInfo && (
        <PlayerButton
          isOverPicture
          buttonType={paused || rewindDirection ? PlayerButtonType.Play : PlayerButtonType.Pause}
          testID="play_pause"
          onPress={handlers.playPauseHandler}
          isWorking={isWorking}
          disabled={!playback.pausePlay}
          focusPriority={playback.pausePlay ? FocusPriority.PausePlay : undefined}
        />
      )}
      <View style={styles.side}>
        <PlayerButton
          isOverPicture
          isOffered={playback.skipForward === true}
          disabled={playback.isWaiting}
          buttonType={PlayerButtonType.SkipForward10}
          seconds={handlers.skipSeconds}
          testID="skip_forward_10"
          onPress={handlers.skipForwardHandler}
        />
        <PlayerButton
          isOverPicture
          isOffered={playback.fastForward === true}
          disabled={playback.isWaiting}
          buttonType={PlayerButtonType.FastForward}
          testID="fastForward"
          onPress={handlers.fastForwardHandler}
          focusPriority={rewindDirection === FastForward ? FocusPriority.FastForward : undefined}
        />
      </View>
    </View>
  );
}
