import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/media/ProductObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';
import type { PackageChange } from './packages';
import { describeOwned, describePrice } from './packages';

interface Props {
  readonly product: ProductObject;
  readonly change?: PackageChange;
  readonly onChange: () => void;
  readonly onClose: () => void;
}

const { margins, radius } = dimensions;

const POPUP_WIDTH = isBigScreen ? 1000 : undefined;
const LOGO_WIDTH = size(140, 84);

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

export function UpsellDetails({ product, change, onChange, onClose }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { name, description, channels = [] } = product;
  return (
    <MessagePopup
      visible
      width={POPUP_WIDTH}
      title={name}
      subtitleType={TextType.UpsellPopupPriceValue}
      subtitle={describeOwned(product, t) ?? describePrice(product, t)}
      positiveLabel={t(change === 'unsubscribe' ? 'subscription.unsubscribeButton' : 'subscription.purchaseButton')}
      negativeLabel={t('common.close')}
      reverseActions={change === 'unsubscribe'}
      onPositive={change && onChange}
      onNegative={onClose}
      onModalClose={onClose}
      testID="modal_package"
    >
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
    </MessagePopup>
  );
}
