import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { PictureType } from '../../../model/pictures/Picture';
import { View } from '../../../ui/foundation/elements/View';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ChannelIcon } from '../../browse/info/ChannelIcon';
import { PpvMessage } from '../../player/controls/PpvMessage';
import { ChannelPicture, useChannelPictureUrl, useStationPictureUrl } from '../ChannelPicture';

const styles = createStyles({ banner: { alignItems: 'center', justifyContent: 'center' } });
/** Of a logo in place of a picture, as a share of the width. */
const LOGO_SHARE = 0.4;

interface BannerProps {
  readonly channel: ChannelObject;
  readonly event?: EventObject;
}

/** Stands where the channel would play. What parental control blocks has none. */
function ChannelPromotionalBanner({ channel, event, url }: BannerProps & { readonly url: string }) {
  const { width } = useScreenInfo().size;
  if (useMediaPCBlocked(event)) return null;
  return (
    <View testID="channel_promotional_banner" style={[defaultStyles.fill, styles.banner]}>
      <ChannelPicture url={url} fallback={<ChannelIcon channel={channel} width={Math.round(LOGO_SHARE * width)} />} />
    </View>
  );
}

/** A free channel with advertisements has gaps between its programmes. */
export function FastChannelBanner(props: BannerProps) {
  return (
    <ChannelPromotionalBanner {...props} url={useChannelPictureUrl(props.channel, PictureType.FastChannelBanner)} />
  );
}

/** For a programme that the viewer hasn't bought, and between two of them. */
export function PpvChannelBanner({
  shouldRenderPpvMessage,
  isToldByControls,
  ...props
}: BannerProps & { readonly shouldRenderPpvMessage: boolean; readonly isToldByControls: boolean }) {
  const url = useStationPictureUrl(props.channel);
  if (!url && shouldRenderPpvMessage) return <PpvMessage />;
  // The controls' message stands right where the logo would be.
  return url || !isToldByControls ? <ChannelPromotionalBanner {...props} url={url} /> : null;
}
