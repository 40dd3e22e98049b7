import { useState } from 'react';
import { mw } from '../../../core/mw';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import type { SourceFrameProps } from './SourceFrame';
import { SourceFrame } from './SourceFrame';

const styles = createStyles({
  page: { ...defaultStyles.fill, pointerEvents: 'box-none' },
  dismissed: { width: 0, opacity: 0 },
});

/** The operator's own page over the picture. It goes on following a playback after the viewer has dismissed it. */
export function PlaybackPage({ player, showControls }: Pick<SourceFrameProps, 'player' | 'showControls'>) {
  const [isDismissed, setIsDismissed] = useState(false);
  const url = mw.configuration.playbackAds.SourceDistributions?.NativeAdURL;
  if (!url) return null;
  return (
    <View style={[styles.page, isDismissed && styles.dismissed]}>
      <SourceFrame
        player={player}
        url={url}
        hideFrame={() => setIsDismissed(true)}
        showControls={isDismissed ? undefined : showControls}
      />
    </View>
  );
}
