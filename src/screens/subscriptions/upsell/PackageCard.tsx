import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/media/ProductObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describeEnd, findPackageChange } from './packages';

const { icon, margins, opacity, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ payments, popup }) =>
  createStyles({
    card: {
      width: '100%',
      height: '100%',
      padding: margins.xLarge,
      borderRadius: radius.large,
      backgroundColor: payments.product.tile.background,
    },
    name: { flex: 1, color: popup.text, marginEnd: margins.small },
    description: { color: popup.text, marginTop: margins.medium, opacity: opacity.xxhigh },
    button: { alignSelf: 'center', marginTop: 'auto' },
  }),
);

interface Props {
  readonly product: ProductObject;
  readonly isFocused?: boolean;
}

/** What stands in a package's tile. All of that is one button, and the one in it only says what a press does. */
export function PackageCard({ product, isFocused = false }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { name, shortDescription, isEntitled } = product;
  const end = describeEnd(product, t);
  return (
    <View style={styles.card}>
      <View style={defaultStyles.row}>
        <ZorvanText textType={TextType.SubscriptionTileTitle} numberOfLines={1} style={styles.name}>
          {name}
        </ZorvanText>
        {isEntitled && <Icon type={end ? IconType.CheckOrange : IconType.CheckGreen} size={icon.small} />}
      </View>
      <ZorvanText textType={TextType.UpsellTileDescription} numberOfLines={2} style={styles.description}>
        {end ?? shortDescription}
      </ZorvanText>
      <ZorvanButton
        text={t(findPackageChange(product) === 'purchase' ? 'subscription.purchaseButton' : 'subscription.viewDetails')}
        staticallyFocused={isFocused}
        style={styles.button}
      />
    </View>
  );
}
