import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { ProductObject } from '../../../model/media/ProductObject';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useViewSize } from '../../../ui/foundation/hooks/useViewSize';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Grid } from '../../../ui/kit/rows/Grid';
import { useItemPlace } from '../../../ui/kit/rows/useItemPlace';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';
import { PurchaseMessage } from '../manage/PurchaseMessage';
import { describeEnd, describePrice, findPackageChange } from './packages';

const { margins, opacity, popup: popupSize, radius } = dimensions;

const HEIGHT = 632;
const LOGO_WIDTH = 140;
const CHANNEL_SIZE = { width: LOGO_WIDTH + 2 * margins.medium, height: 112 };
const INSET = margins.xLarge;

const NO_CHANNELS: readonly ChannelObject[] = [];

const stylesUpdater = new LaterStylesUpdater(({ popup, upsellPopup }) =>
  createStyles({
    halves: { flexDirection: 'row', width: '100%', minHeight: HEIGHT },
    texts: { width: '50%', padding: popupSize.padding, textWrap: 'wrap' },
    text: { color: popup.text },
    description: { color: popup.text, marginVertical: margins.large, opacity: opacity.xxhigh },
    message: { marginTop: margins.large },
    channels: { width: '50%', backgroundColor: upsellPopup.channelListBackground },
    // It must not decide how high the half is.
    grid: { position: 'absolute', top: INSET },
    channel: {
      width: '100%',
      height: '100%',
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.large,
      backgroundColor: upsellPopup.channelIconBackground,
    },
  }),
);

/** On a big screen: what a package is and costs, and beside it all of its channels. */
export function PackageHalves({ product }: { readonly product: ProductObject }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [room, onLayout] = useViewSize();
  const { name, description, channels = NO_CHANNELS, isEntitled } = product;
  const price = isEntitled ? '' : describePrice(product, t);
  const isBoughtElsewhere =
    mw.configuration.purchaseFlowType === PurchaseFlowType.Message && findPackageChange(product) === 'purchase';
  return (
    <View style={styles.halves}>
      <View style={styles.texts}>
        <ZorvanText
          role="heading"
          aria-level={2}
          textType={TextType.DetailsTitleHybrid}
          numberOfLines={2}
          style={styles.text}
        >
          {name}
        </ZorvanText>
        <ZorvanText textType={TextType.UpsellPopupDescription} numberOfLines={12} style={styles.description}>
          {describeEnd(product, t) ?? description}
        </ZorvanText>
        {price && (
          <>
            <ZorvanText textType={TextType.UpsellPopupDescription} style={styles.text}>
              {t('payments.dialog.value')}
            </ZorvanText>
            <ZorvanText textType={TextType.UpsellPopupPriceValue} style={styles.text}>
              {price}
            </ZorvanText>
          </>
        )}
        {isBoughtElsewhere && (
          <View style={styles.message}>
            <PurchaseMessage text={t('upsell.callToPurchase')} />
          </View>
        )}
      </View>
      <View style={styles.channels} onLayout={onLayout}>
        {room.height > 0 && (
          <View style={styles.grid}>
            <Grid
              width={room.width}
              inset={INSET}
              height={room.height - 2 * INSET}
              items={channels}
              itemSize={CHANNEL_SIZE}
              minimumSpacing={margins.large}
              renderItem={renderChannel}
              isSameItem={isSameChannel}
              onPress={doNothing}
            />
          </View>
        )}
      </View>
    </View>
  );
}

const renderChannel = (channel: ChannelObject, column: number) => (
  <ChannelTile key={column} channel={channel} column={column} />
);

const isSameChannel = (channel: ChannelObject, other: ChannelObject) => channel.id === other.id;

/** Nothing can be done with it, and the focus goes there only to scroll. */
function ChannelTile({ channel, column }: { readonly channel: ChannelObject; readonly column: number }) {
  const styles = useStyles(stylesUpdater);
  return (
    <div
      role="img"
      aria-label={channel.name}
      tabIndex={-1}
      data-index={column}
      style={{ ...useItemPlace(column, CHANNEL_SIZE.width), ...CHANNEL_SIZE }}
    >
      <View style={styles.channel}>
        <ChannelIcon channel={channel} width={LOGO_WIDTH} />
      </View>
    </div>
  );
}
