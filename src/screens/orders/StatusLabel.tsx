import { useTranslation } from '../../i18n/useTranslation';
import { OrderStatus } from '../../model/commerce/orderTypes';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { labelTitles } from './orderStates';

export interface BadgeLook {
  /** Absent for an outline. */
  readonly color?: string;
  readonly textColor?: string;
}

interface BadgeProps extends BadgeLook {
  readonly text: string;
  readonly upperCase?: boolean;
}

const { margins, radius } = dimensions;

const HEIGHT = size(44, 26);

const colorsUpdater = new LaterStylesUpdater(({ table }) => ({
  [OrderStatus.Success]: table.backgroundSuccess,
  [OrderStatus.Failed]: table.backgroundFailure,
  [OrderStatus.Pending]: table.backgroundPending,
  [OrderStatus.PaymentFailed]: table.backgroundPaymentFailed,
  [OrderStatus.Unpaid]: table.backgroundUnpaid,
  [OrderStatus.Canceled]: table.backgroundCanceled,
}));

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen }) =>
  createStyles({
    badge: {
      minWidth: HEIGHT,
      minHeight: HEIGHT,
      maxWidth: '100%',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: margins.medium,
      borderRadius: radius.xLarge,
    },
    outline: { borderWidth: size(2, 1), borderColor: settingsScreen.title },
    text: { color: settingsScreen.title, textAlign: 'center' },
  }),
);

export function StatusLabel({ status }: { readonly status: OrderStatus }) {
  const { t } = useTranslation();
  const colors = useStyles(colorsUpdater);
  return <StatusBadge text={t(labelTitles[status])} color={colors[status]} />;
}

export function StatusBadge({ text, upperCase, color, textColor }: BadgeProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.badge, color ? { backgroundColor: color } : styles.outline]}>
      <ZorvanText
        textType={TextType.StatusLabel}
        numberOfLines={1}
        upperCase={upperCase}
        style={[styles.text, textColor && { color: textColor }]}
      >
        {text}
      </ZorvanText>
    </View>
  );
}
