import { View } from '../../foundation/elements/View';
import { useRtl } from '../../foundation/hooks/useRtl';
import { size } from '../../foundation/scales';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { BrandArtwork } from '../brand/BrandArtwork';

const artworkSize = size(1240, 560, 880);

const stylesUpdater = new StylesUpdater(({ loginScreen }) =>
  createStyles({
    background: { ...defaultStyles.fill, overflow: 'hidden', backgroundColor: loginScreen.background },
    // Only the waves, clear of what stands in the middle.
    artwork: { position: 'absolute', top: -artworkSize * 0.52, end: -artworkSize * 0.55 },
    // They have to leave their corner towards the middle.
    mirrored: { transform: [{ scaleX: -1 }] },
  }),
);

/** The brand's mark behind a screen that has little else to show. */
export function SplashBackground() {
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  return (
    <View style={styles.background}>
      <View style={[styles.artwork, isRtl && styles.mirrored]}>
        <BrandArtwork size={artworkSize} />
      </View>
    </View>
  );
}
