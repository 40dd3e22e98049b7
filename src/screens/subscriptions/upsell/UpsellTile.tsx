import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/media/ProductObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { box, size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { useItemPlace, useItemSize } from '../../../ui/kit/rows/useItemPlace';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describeOwned, describePrice } from './packages';

const { icon, margins, radius } = dimensions;

export const UPSELL_TILE_SIZE = box(size(420, 300), size(260, 145));

const stylesUpdater = new LaterStylesUpdater(({ payments, popup }) =>
  createStyles({
    tile: {
      width: '100%',
      height: '100%',
      padding: margins.xLarge,
      borderRadius: radius.large,
      backgroundColor: payments.product.tile.background,
    },
    name: { color: popup.text },
    description: { flex: 1, color: popup.text, marginTop: margins.medium, opacity: dimensions.opacity.xxhigh },
    state: { color: popup.text, marginStart: margins.small },
  }),
);

interface Props {
  readonly product: ProductObject;
  readonly column: number;
}

export function UpsellTile({ product, column }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { name, shortDescription, unsubscriptionPending } = product;
  const owned = describeOwned(product, t);
  const place = useItemPlace(column, UPSELL_TILE_SIZE.width);
  return (
    <button
      type="button"
      tabIndex={isBigScreen ? -1 : undefined}
      data-index={column}
      data-testid={`tile_${humanCaseToSnakeCase(name)}`}
      style={{
        ...place,
        ...useItemSize(UPSELL_TILE_SIZE),
        position: 'absolute',
        padding: 0,
        border: 0,
        background: 'none',
      }}
    >
      <View style={styles.tile}>
        <ZorvanText textType={TextType.SubscriptionTileTitle} numberOfLines={2} style={styles.name}>
          {name}
        </ZorvanText>
        <ZorvanText textType={TextType.UpsellTileDescription} numberOfLines={3} style={styles.description}>
          {shortDescription}
        </ZorvanText>
        {owned ? (
          <View style={defaultStyles.row}>
            <Icon type={unsubscriptionPending ? IconType.CheckOrange : IconType.CheckGreen} size={icon.small} />
            <ZorvanText textType={TextType.UpsellTileDescription} style={styles.state}>
              {owned}
            </ZorvanText>
          </View>
        ) : (
          <ZorvanText textType={TextType.PaymentProductPrice} style={styles.name}>
            {describePrice(product, t)}
          </ZorvanText>
        )}
      </View>
    </button>
  );
}
