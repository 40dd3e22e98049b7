/*
 * Lays the rating of a media over the top of the picture. `useExtendedRatingOverlay` decides when
 * it shows; this component only picks the size and draws.
 */
import type { MediaObject } from '../../../model/media/MediaObject';
import { isMobile } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { RatingIconWithAdvisoriesComponent } from '../../browse/info/RatingIconWithAdvisoriesComponent';
import { useExtendedRatingOverlay } from './useExtendedRatingOverlay';

/**
 * Takes no pointer events, so a press on the rating reaches what lies beneath it.
 */
const styles = createStyles({
  box: { position: 'absolute', top: '5%', start: '5%', end: '5%', flexDirection: 'row', pointerEvents: 'none' },
});

interface Props {
  readonly media?: MediaObject;
  readonly overlayVisible: boolean;
}

/** The rating over the picture, for countries that prescribe it. An upright phone has room for the badge alone. */
export function RatingIconOverlayComponent({ media, overlayVisible }: Props) {
  const isVisible = useExtendedRatingOverlay({ media, overlayVisible });
  const { isPortrait } = useScreenInfo().orientation;
  // False only on a mobile device held upright; a tall window on a desktop still gets the full
  // form, with background and advisory text.
  const isBig = !isMobile || !isPortrait;
  // Comes after the hooks, which must run on every render, even without a media.
  if (!media || !isVisible) return null;
  return (
    <View testID="rating_overlay" style={styles.box}>
      <RatingIconWithAdvisoriesComponent media={media} isBig={isBig} showBackground={isBig} showAdvisoryText={isBig} />
    </View>
  );
}
