import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useMediaRatingVisibility } from '../../../ui/foundation/ratings/ratingVisibility';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import { getRatingLabel } from '../../browse/info/mediaInfo';
import { RatingBox } from '../../browse/info/RatingBox';

const styles = createStyles({ badge: { marginStart: dimensions.margins.medium } });

/** Few operators have films with one. */
const Badge = zorvanExtra(
  async () => (await import('../../browse/info/RatingIconWithAdvisoriesComponent')).RatingIconWithAdvisoriesComponent,
);

/** After the facts of a banner. */
export function BannerRating({ media }: { readonly media: MediaObject }) {
  const { ratingIconVisible } = useMediaRatingVisibility(media);
  if (!ratingIconVisible) return <RatingBox rating={getRatingLabel(media)} />;
  return (
    <View style={styles.badge}>
      <Badge media={media} isBig={isBigScreen} />
    </View>
  );
}
