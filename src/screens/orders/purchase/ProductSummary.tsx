import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ payments, popup }) =>
  createStyles({
    summary: { width: '100%' },
    row: { flexDirection: 'row', alignItems: 'center' },
    name: { flex: 1, color: popup.text },
    price: { color: popup.text, marginStart: margins.large },
    text: { color: popup.text, marginTop: margins.medium },
    line: {
      width: '100%',
      height: 2,
      marginVertical: margins.large,
      backgroundColor: payments.order.numberedList.background,
    },
    head: { marginBottom: margins.small },
    item: { minHeight: 56, paddingVertical: margins.small, backgroundColor: payments.order.numberedList.background },
    number: { width: 80, textAlign: 'center', color: popup.text },
    centred: { textAlign: 'center' },
  }),
);

export function SummaryLine() {
  return <View style={useStyles(stylesUpdater).line} />;
}

interface Props {
  readonly name: string;
  readonly price: string;
  /** "" where the name tells it. */
  readonly content: string;
  readonly description?: string;
  /** "" for what is bought for good. */
  readonly rental: string;
}

/** What a big screen tells above the provider's form. */
export function ProductSummary({ name, price, content, description, rental }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.summary}>
      <View style={styles.row}>
        <ZorvanText textType={TextType.Title1} numberOfLines={2} style={styles.name}>
          {name}
        </ZorvanText>
        <ZorvanText textType={TextType.Title1} style={styles.price}>
          {price}
        </ZorvanText>
      </View>
      {content && (
        <ZorvanText textType={TextType.Callout} numberOfLines={2} style={styles.text}>
          {content}
        </ZorvanText>
      )}
      {description && (
        <ZorvanText textType={TextType.Callout} numberOfLines={5} style={styles.text}>
          {description}
        </ZorvanText>
      )}
      {rental && (
        <ZorvanText textType={TextType.Callout} style={styles.text}>
          {`• ${rental}`}
        </ZorvanText>
      )}
      <SummaryLine />
      <View style={[styles.row, styles.head]}>
        <ZorvanText textType={TextType.Callout} style={styles.number}>
          {t('payments.order.assetsList.number')}
        </ZorvanText>
        <ZorvanText textType={TextType.Callout} style={[styles.name, styles.centred]}>
          {t('payments.order.assetsList.header')}
        </ZorvanText>
      </View>
      <View style={[styles.row, styles.item]}>
        <ZorvanText textType={TextType.Callout} style={styles.number}>
          1
        </ZorvanText>
        <ZorvanText textType={TextType.Callout} numberOfLines={2} style={[styles.name, styles.centred]}>
          {name}
        </ZorvanText>
      </View>
      <SummaryLine />
    </View>
  );
}
