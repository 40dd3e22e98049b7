/*
 * Puts a muted preview on a tile and lays a sound button over it while it plays. `MediaPreview`
 * decides when to start and reports back through callbacks, which show and hide the button.
 * Inactivity of the viewer switches playback off for as long as this element stays mounted.
 */
import { useState } from 'react';
import { mw } from '../../../core/mw';
import { PlayerViews } from '../../../playback/PlayerViews';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useToggle } from '../../../ui/foundation/hooks/useToggle';
import { useServiceListener } from '../../../ui/foundation/mwHooks/useServiceListener';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import type { TilePreviewProps } from '../../browse/tiles/TilePreviewContext';
import { MediaPreview } from './MediaPreview';
import { PreviewSoundButton } from './PreviewSoundButton';

const styles = createStyles({
  sound: {
    position: 'absolute',
    top: dimensions.margins.medium,
    end: dimensions.margins.medium,
    pointerEvents: 'auto',
  },
});

/**
 * Fills the focused tile until the viewer moves on. It doesn't play again to one who comes back after a while. Browsers
 * allow sound only after a press.
 */
export function TilePreview(props: TilePreviewProps) {
  const [isPlaying, setIsPlaying] = useState(false);
  // Only the `on` half of the toggle is taken, so nothing here can set it back; a newly mounted
  // tile begins afresh.
  const [wasLeftAlone, { on: stop }] = useToggle();
  // Listens for `Inactive` alone. `MediaPreview` would by itself play again on the viewer's
  // return, and the flag set here prevents that.
  useServiceListener(UserInactivityState.Inactive, stop, () => mw.inactivityMonitor);
  return (
    <>
      <MediaPreview
        {...props}
        playerView={PlayerViews.DynamicTile}
        playbackEnabled={!wasLeftAlone}
        startMuted
        onPlaybackStart={() => setIsPlaying(true)}
        onPlaybackStop={() => setIsPlaying(false)}
      />
      {isPlaying && (
        <View style={styles.sound}>
          <PreviewSoundButton startMuted />
        </View>
      )}
    </>
  );
}
