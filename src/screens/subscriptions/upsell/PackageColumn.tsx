import type { ProductObject } from '../../../model/media/ProductObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';

const { margins, radius } = dimensions;

const LOGO_WIDTH = 84;

const stylesUpdater = new LaterStylesUpdater(({ popup, upsellPopup }) =>
  createStyles({
    text: { color: popup.text, textAlign: 'center', marginTop: margins.large },
    channels: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', marginTop: margins.xLarge },
    channel: {
      margin: margins.small,
      padding: margins.medium,
      borderRadius: radius.large,
      backgroundColor: upsellPopup.channelIconBackground,
    },
  }),
);

/** On touch: what a package is, and its channels below. */
export function PackageColumn({ product: { description, channels = [] } }: { readonly product: ProductObject }) {
  const styles = useStyles(stylesUpdater);
  return (
    <>
      <ZorvanText textType={TextType.UpsellPopupDescription} style={styles.text}>
        {description}
      </ZorvanText>
      <View style={styles.channels} role="list">
        {channels.map((channel) => (
          <View key={channel.id} style={styles.channel} role="listitem" aria-label={channel.name}>
            <ChannelIcon channel={channel} width={LOGO_WIDTH} />
          </View>
        ))}
      </View>
    </>
  );
}
