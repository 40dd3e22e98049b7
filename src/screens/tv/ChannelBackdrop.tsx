import type { ChannelObject } from '../../model/media/ChannelObject';
import { createKeyframes, fadeIn } from '../../ui/foundation/animation/browserMotion';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { getValue } from '../../ui/foundation/getValue';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Spinner } from '../../ui/kit/Spinner';
import { ChannelIcon } from '../browse/info/ChannelIcon';
import { ChannelPicture, useStationPictureUrl } from './ChannelPicture';

const { margins } = dimensions;

const LOGO_WIDTH = getValue({ defaultValue: 520, mobile: 160, tablet: 300 });
const SIGN_HEIGHT = getValue({ defaultValue: 96, mobile: 36, tablet: 56 });
const BAR_WIDTH = Math.round(SIGN_HEIGHT / 8);
/** No two in step, so that the pattern does not repeat to the eye. */
const BAR_BEATS_MS = [610, 430, 730, 370, 530, 790, 410, 670, 470];

const dance = createKeyframes({ '0%': { transform: 'scaleY(0.2)' } });

export const backdropStyles = new StylesUpdater(() =>
  createStyles({
    backdrop: {
      alignItems: 'center',
      justifyContent: 'center',
      // Clear of the banner, and on a tablet of the buttons in the middle.
      paddingBottom: getValue({ defaultValue: margins.huge, tablet: margins.huge + margins.xxxLarge }),
      backgroundColor: transparent('white', dimensions.opacity.xxxxlow),
      animationName: fadeIn,
      animationDuration: '300ms',
    },
    sign: { flexDirection: 'row', alignItems: 'center', height: SIGN_HEIGHT, marginTop: margins.xLarge },
    covered: { opacity: 0 },
    bar: {
      width: BAR_WIDTH,
      height: SIGN_HEIGHT,
      marginHorizontal: BAR_WIDTH / 2,
      borderRadius: BAR_WIDTH,
      backgroundColor: 'white',
      animationName: dance,
      animationDirection: 'alternate',
      animationIterationCount: 'infinite',
      animationTimingFunction: 'ease-in-out',
    },
  }),
);

/** What there is to look at without a picture: while a channel is tuned, and while a radio channel plays. */
export function ChannelBackdrop({
  channel,
  isPlaying,
  isCovered,
  isLogoCovered,
}: {
  readonly channel: ChannelObject;
  readonly isPlaying: boolean;
  /** Buttons stand where the sound is shown. */
  readonly isCovered?: boolean;
  /** And around a small picture, the title or buttons where the logo is. */
  readonly isLogoCovered?: boolean;
}) {
  const styles = useStyles(backdropStyles);
  const stationUrl = useStationPictureUrl(channel);
  const sign = (
    <View style={[defaultStyles.fill, styles.backdrop]}>
      <View style={isLogoCovered && styles.covered}>
        <ChannelIcon channel={channel} width={LOGO_WIDTH} />
      </View>
      <View style={[styles.sign, isPlaying && isCovered && styles.covered]}>
        {isPlaying ? (
          BAR_BEATS_MS.map((beatMs) => <View key={beatMs} style={[styles.bar, { animationDuration: `${beatMs}ms` }]} />)
        ) : (
          <Spinner color="white" />
        )}
      </View>
    </View>
  );
  return (
    <View testID="channel_backdrop" style={defaultStyles.fill}>
      <ChannelPicture url={isPlaying ? stationUrl : ''} fallback={sign} />
    </View>
  );
}
