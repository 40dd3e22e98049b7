import { useState } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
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

/** Fills the focused tile. Browsers allow sound only after a press. */
export function TilePreview({ media }: { readonly media: MediaObject }) {
  const [isPlaying, setIsPlaying] = useState(false);
  return (
    <>
      <MediaPreview
        media={media}
        playerView={PlayerViews.DynamicTile}
        playbackEnabled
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
