import { useLocalized } from '../../../i18n/useLocalized';
import { useTranslation } from '../../../i18n/useTranslation';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { isTablet } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import { Interactive } from '../../../ui/kit/Interactive';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describeCard } from '../../payment/describeCard';

interface Props {
  readonly card: CustomerPaymentMethod;
  /** Missing while it can't be picked. */
  readonly isPicked?: boolean;
  readonly onPress: () => void;
  readonly testID: string;
}

const { icon, margins, opacity, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ payments: { product, settings } }) =>
  createStyles({
    tile: {
      width: `calc(${isTablet ? 50 : 100}% - ${2 * margins.small}px)`,
      minHeight: 110,
      margin: margins.small,
      padding: margins.large,
      alignItems: 'flex-start',
      borderRadius: radius.large,
      borderWidth: 1,
      borderColor: product.border.mobile,
      backgroundColor: settings.tile.background,
    },
    text: { color: settings.tile.text },
    expiry: { flexDirection: 'row', marginTop: margins.small },
    expiryLabel: { color: settings.tile.text, opacity: opacity.medium, marginEnd: margins.small },
    box: { position: 'absolute', end: margins.large, bottom: margins.large },
  }),
);

/** A card on touch. */
export function CardTile({ card, isPicked, onPress, testID }: Props) {
  const { t } = useTranslation();
  const { capitalize } = useLocalized();
  const styles = useStyles(stylesUpdater);
  const { displayData } = card;
  const content = (
    <>
      <ZorvanText textType={TextType.EpgTile} numberOfLines={1} style={styles.text}>
        {describeCard(card, capitalize)}
      </ZorvanText>
      {displayData && (
        <View style={styles.expiry}>
          <ZorvanText textType={TextType.Body} style={styles.expiryLabel}>
            {`${t('payments.card.expires')}:`}
          </ZorvanText>
          <ZorvanText textType={TextType.Body} style={styles.text}>
            {`${displayData.expiryMonth}/${displayData.expiryYear}`}
          </ZorvanText>
        </View>
      )}
    </>
  );
  if (isPicked === undefined) {
    return (
      <View testID={testID} style={styles.tile}>
        {content}
      </View>
    );
  }
  return (
    <Interactive role="checkbox" aria-checked={isPicked} testID={testID} style={styles.tile} onPress={onPress}>
      {content}
      <View style={styles.box}>
        <Checkbox selected={isPicked} size={icon.xxxsmall} />
      </View>
    </Interactive>
  );
}
