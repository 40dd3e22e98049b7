import { useTranslation } from '../../../i18n/useTranslation';
import type { OrderListItem, OrderObject } from '../../../model/commerce/OrderObject';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { FactRows } from '../../payment/FactRows';
import { NonRecurringPlanLabel } from '../../payment/PlanLabel';
import { StatusLabel } from '../StatusLabel';
import { describeOrderPayment, describeOrderPrice } from './describeOrder';

interface Props {
  readonly item: OrderListItem;
  readonly order: OrderObject;
  readonly product?: ProductObject;
  readonly description: string;
  readonly onCancel?: () => void;
  readonly onShowReceipt?: () => void;
}

const { margins, opacity, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ payments }) =>
  createStyles({
    back: { alignSelf: 'flex-start', marginBottom: 48 },
    columns: isBigScreen ? { flexDirection: 'row' } : {},
    plan: isBigScreen ? { width: '45%', paddingEnd: margins.xxLarge } : { marginBottom: margins.large },
    facts: isBigScreen ? { width: '55%' } : {},
    number: { flexDirection: 'row', marginBottom: margins.large },
    numberLabel: { marginEnd: margins.small },
    label: { alignItems: 'flex-start', marginVertical: margins.medium },
    description: { marginTop: margins.medium, opacity: opacity.xxhigh },
    cancel: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: margins.xxLarge,
      padding: margins.large,
      borderRadius: radius.large,
      backgroundColor: payments.orderDetails.cancel.background,
    },
    cancelText: { flexShrink: 1, marginEnd: margins.large },
    buttons: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: isBigScreen ? 'flex-end' : 'center',
      marginTop: margins.large,
      // So that the last one ends where the lines above do.
      marginEnd: isBigScreen ? -margins.small : 0,
    },
    button: { minWidth: size(344, 315), maxWidth: '100%', margin: margins.small },
  }),
);

/** The order of a plan. */
export function SubscriptionOrder({ item, order, product, description, onCancel, onShowReceipt }: Props) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const navigation = useNavigation();
  const styles = useStyles(stylesUpdater);
  const facts = [
    { title: t('payments.orderDetails.status'), value: <StatusLabel status={order.orderStatus} /> },
    { title: t('payments.orderDetails.priceAndBillingPeriod'), value: describeOrderPrice(t, item, product) },
    { title: t('payments.orderDetails.date'), value: item.creationDate && formatDate(item.creationDate) },
    { title: t('common.payment'), value: describeOrderPayment(t, order) },
  ];
  const name = (
    <ZorvanText role="heading" aria-level={isBigScreen ? 1 : 2} textType={TextType.Title1}>
      {item.name}
    </ZorvanText>
  );
  const label = product?.nonRecurring && (
    <View style={styles.label}>
      <NonRecurringPlanLabel />
    </View>
  );
  const number = t('payments.orderDetails.orderNumber');
  const cancel = { text: t('payments.orderDetails.cancel'), testID: 'button_cancel_order', onPress: onCancel };
  return (
    <SettingsDetails title={isBigScreen ? '' : `${number} ${item.id}`} testID="order_details">
      {isBigScreen && (
        <ZorvanButton
          text={t('settings.orders.title')}
          icon={{ type: IconType.BackArrow }}
          theme={ZorvanButtonTheme.Secondary}
          style={styles.back}
          testID="button_orders"
          onPress={() => navigation.goBack()}
        />
      )}
      <View style={styles.columns}>
        {isBigScreen ? (
          <View style={styles.plan}>
            <View style={styles.number}>
              <ZorvanText textType={TextType.Subhead} style={styles.numberLabel}>
                {number}
              </ZorvanText>
              <ZorvanText textType={TextType.SubheadBold}>{item.id}</ZorvanText>
            </View>
            {label}
            {name}
            <ZorvanText textType={TextType.Callout} style={styles.description}>
              {description}
            </ZorvanText>
          </View>
        ) : (
          <View style={styles.plan}>
            {name}
            {label}
          </View>
        )}
        <View style={styles.facts}>
          <FactRows facts={facts} />
        </View>
      </View>
      {order.paymentMethodId === PaymentMethodId.SpinPro ? (
        <View style={styles.buttons}>
          {onShowReceipt && (
            <ZorvanButton
              text={t('payments.orderDetails.oxxoReceipt')}
              style={styles.button}
              testID="button_oxxo_receipt"
              onPress={onShowReceipt}
            />
          )}
          {onCancel && <ZorvanButton {...cancel} style={styles.button} />}
        </View>
      ) : (
        isBigScreen &&
        onCancel && (
          <View style={styles.cancel}>
            <ZorvanText textType={TextType.Body} style={styles.cancelText}>
              {t('payments.orderDetails.cancelOrderDescription')}
            </ZorvanText>
            <ZorvanButton {...cancel} />
          </View>
        )
      )}
    </SettingsDetails>
  );
}
