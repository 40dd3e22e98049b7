import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { PictureShade } from '../controls/PictureShade';
import type { BingeButtonsProps } from './BingeButtons';
import { BingeButtons } from './BingeButtons';
import { EpisodeCard } from './EpisodeCard';
import { offerPictureWidth } from './offerSize';

const { margins } = dimensions;
const { player } = laterDimensions;

const styles = createStyles({
  offer: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    paddingTop: 2 * margins.huge,
    paddingHorizontal: player.bigScreenPadding.horizontal,
    paddingBottom: player.bigScreenPadding.bottom,
  },
});

/** Below the closing credits, which run on. */
export function NextEpisodeOfferGrosso(props: BingeButtonsProps) {
  return (
    <FocusParent testID="next_episode" debugName="NextEpisodeOffer" holdFocus style={styles.offer}>
      <PictureShade edge="bottom" />
      <EpisodeCard media={props.title} pictureWidth={offerPictureWidth}>
        <BingeButtons {...props} />
      </EpisodeCard>
    </FocusParent>
  );
}
