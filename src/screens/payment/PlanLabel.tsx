import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { getLabelColorOn } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { margins, radius } = dimensions;

/** A card leaves half of it free above itself, since the label lies across the card's upper edge. */
export const PLAN_LABEL_HEIGHT = size(40, 30);

const stylesUpdater = new LaterStylesUpdater(({ subscription: { discount, tile } }) =>
  createStyles({
    label: {
      height: PLAN_LABEL_HEIGHT,
      maxWidth: '100%',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: margins.medium,
      borderRadius: radius.max,
    },
    discount: { backgroundColor: discount.background, direction: 'ltr' },
    discountText: { color: getLabelColorOn(discount.background) },
    nonRecurring: { backgroundColor: tile.planOptionBackground, minWidth: 220 },
    /** What the other one says is money. */
    shrinking: { minWidth: 0, flexShrink: 1, marginStart: margins.small },
    nonRecurringText: { color: getLabelColorOn(tile.planOptionBackground) },
  }),
);

/** What a code takes off the price, such as "-20 %". */
export function DiscountLabel({ text }: { readonly text: string }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.label, styles.discount]}>
      <ZorvanText textType={TextType.SubscriptionPlanOption} numberOfLines={1} style={styles.discountText}>
        {text}
      </ZorvanText>
    </View>
  );
}

/** Of a plan that is paid once, and then ends. */
export function NonRecurringPlanLabel({ hasNeighbour }: { readonly hasNeighbour?: boolean }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.label, styles.nonRecurring, hasNeighbour && styles.shrinking]}>
      <ZorvanText
        textType={TextType.SubscriptionPlanOption}
        numberOfLines={1}
        upperCase
        style={styles.nonRecurringText}
      >
        {t('subscription.planOptionLabel.nonRecurring')}
      </ZorvanText>
    </View>
  );
}
