import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  /** What is charged. */
  readonly price: string;
  /** The base price, where a discount has lowered it. */
  readonly before?: string;
  /** "month" */
  readonly period?: string;
  /** From or until when the price is lower. */
  readonly discount?: string;
  readonly style?: StyleProp;
}

const { margins, opacity } = dimensions;

/** As wide as a blank, which would move the terms aside where they stand in a line of their own. */
const BLANK = margins.small / 2;

const stylesUpdater = new LaterStylesUpdater(({ popup, subscription }) =>
  createStyles({
    line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', marginEnd: -BLANK },
    text: { color: popup.text, maxWidth: `calc(100% - ${BLANK}px)`, textAlign: 'inherit', marginEnd: BLANK },
    before: {
      color: popup.text,
      opacity: opacity.medium,
      textDecorationLine: 'line-through',
      textDecorationColor: subscription.discount.textDecorationColor,
      marginEnd: margins.small,
    },
  }),
);

/** "€9.99 €7.99 / month, discounted until 03/02/2030", the first of them struck through. */
export function PriceLine({ price, before, period, discount, style }: Props) {
  const styles = useStyles(stylesUpdater);
  const terms = [period, discount].filter(Boolean).join(' ');
  return (
    <View style={[styles.line, style]}>
      {before && (
        <ZorvanText textType={TextType.SubscriptionPricePeriod} style={styles.before}>
          {before}
        </ZorvanText>
      )}
      <ZorvanText textType={TextType.SubscriptionPrice} style={styles.text}>
        {price}
      </ZorvanText>
      {terms && (
        <ZorvanText
          textType={discount ? TextType.SubscriptionDiscountInfo : TextType.SubscriptionPricePeriod}
          style={styles.text}
        >
          {`/ ${terms}`}
        </ZorvanText>
      )}
    </View>
  );
}
