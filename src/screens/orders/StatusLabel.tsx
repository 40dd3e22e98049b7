import { useTranslation } from '../../i18n/useTranslation';
import { OrderStatus } from '../../model/commerce/orderTypes';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { getLabelColorOn } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { labelTitles } from './orderStates';

interface BadgeProps {
  readonly text: string;
  /** Absent for an outline. */
  readonly color?: string;
  readonly upperCase?: boolean;
  /** Only the first letter shows. */
  readonly isShort?: boolean;
}

interface LabelProps extends Pick<BadgeProps, 'isShort'> {
  readonly status: OrderStatus;
  /** In place of the state's name. */
  readonly text?: string;
}

const { margins, radius } = dimensions;

export const STATUS_BADGE_HEIGHT = size(44, 26);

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
      minWidth: STATUS_BADGE_HEIGHT,
      minHeight: STATUS_BADGE_HEIGHT,
      maxWidth: '100%',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: margins.medium,
      borderRadius: radius.xLarge,
    },
    short: { paddingHorizontal: 0, borderRadius: radius.max },
    outline: { borderWidth: size(2, 1), borderColor: settingsScreen.title },
    text: { color: settingsScreen.title, textAlign: 'center' },
  }),
);

export function StatusLabel({ status, text, isShort }: LabelProps) {
  const { t } = useTranslation();
  const colors = useStyles(colorsUpdater);
  return <StatusBadge text={text ?? t(labelTitles[status])} isShort={isShort} color={colors[status]} />;
}

export function StatusBadge({ text, upperCase, isShort, color }: BadgeProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View
      role={isShort ? 'img' : undefined}
      aria-label={isShort ? text : undefined}
      style={[styles.badge, isShort && styles.short, color ? { backgroundColor: color } : styles.outline]}
    >
      <ZorvanText
        textType={TextType.StatusLabel}
        numberOfLines={1}
        upperCase={upperCase}
        style={[styles.text, color && { color: getLabelColorOn(color) }]}
      >
        {isShort ? text.charAt(0) : text}
      </ZorvanText>
    </View>
  );
}
