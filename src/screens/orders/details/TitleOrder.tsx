import type { ReactNode } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { OrderListItem, OrderObject } from '../../../model/commerce/OrderObject';
import { OrderStatus } from '../../../model/commerce/orderTypes';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { BigScreenTitlePosition } from '../../../ui/kit/buttons/headerPositions';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { useFocusParent } from '../../../ui/kit/focus/useFocusParent';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { NonRecurringPlanLabel } from '../../payment/PlanLabel';
import { StatusLabel } from '../StatusLabel';
import { describeOrderPrice } from './describeOrder';
import { OrderedMedia } from './OrderedMedia';

interface Props {
  readonly item: OrderListItem;
  /** Only where it is more than a purchased product. */
  readonly order?: OrderObject;
  readonly product?: ProductObject;
  readonly description: string;
  readonly media: readonly MediaObject[];
  /** Belongs behind the media. */
  readonly end: ReactNode;
  readonly onPayAgain?: () => void;
  readonly onCancel?: () => void;
}

const { margins, radius } = dimensions;

const BUT_DOWN = [Direction.Up, Direction.Left, Direction.Right];
const BUT_UP = [Direction.Down, Direction.Left, Direction.Right];

const stylesUpdater = new LaterStylesUpdater(({ payments }) =>
  createStyles({
    line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginBottom: margins.medium },
    label: { marginEnd: margins.medium },
    product: isBigScreen
      ? { flexDirection: 'row', alignItems: 'center', marginBottom: margins.large }
      : { flexDirection: 'column-reverse', alignItems: 'flex-start' },
    name: { flexShrink: 1, maxWidth: '100%', marginVertical: margins.medium },
    price: {
      flexDirection: 'row',
      alignItems: 'baseline',
      marginStart: isBigScreen ? margins.xLarge : 0,
      paddingHorizontal: margins.large,
      paddingVertical: margins.small,
      borderRadius: radius.large,
      backgroundColor: payments.orderDetails.price.background,
    },
    description: { marginVertical: margins.large },
  }),
);

/** The order of a film, a match or a package. On touch nothing can be done about it. */
export function TitleOrder({ item, order, product, description, media, end, onPayAgain, onCancel }: Props) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const styles = useStyles(stylesUpdater);
  const [onPageReady, focusPage] = useFocusParent();
  const [onContentReady, focusContent] = useFocusParent();
  const price = describeOrderPrice(t, item, product);
  return (
    // The menu of the settings stands nearer to the arrow than the buttons do.
    <FocusParent
      onReady={onPageReady}
      trapFocus
      trapExitEdges={BUT_DOWN}
      onFocusTrapped={() => focusContent({ enterStrategy: 'topLeft' })}
      style={defaultStyles.flex1}
    >
      <SettingsDetails
        title={isBigScreen ? t('settings.orders.title') : item.name}
        titlePosition={BigScreenTitlePosition.Center}
        hasBackArrow
        testID="order_details"
      >
        <FocusParent
          onReady={onContentReady}
          rememberLastFocused
          trapFocus
          trapExitEdges={BUT_UP}
          onFocusTrapped={() => focusPage({ enterStrategy: 'topLeft' })}
        >
          {isBigScreen && order && (
            <Line label={t('payments.orderDetails.detailsFor')}>
              <ZorvanText textType={TextType.SubheadBold}>{order.id}</ZorvanText>
            </Line>
          )}
          <View style={styles.product}>
            <ZorvanText textType={isBigScreen ? TextType.Title : TextType.Title1} style={styles.name}>
              {item.name}
            </ZorvanText>
            {price && (
              <View style={styles.price}>
                <ZorvanText textType={TextType.Body} style={styles.label}>
                  {t('payments.orderDetails.price')}
                </ZorvanText>
                <ZorvanText textType={isBigScreen ? TextType.Title1 : TextType.Body}>{price}</ZorvanText>
              </View>
            )}
          </View>
          {item.creationDate && (
            <Line label={t('payments.orderDetails.date')}>
              <ZorvanText textType={TextType.Subhead}>{formatDate(item.creationDate)}</ZorvanText>
            </Line>
          )}
          {isBigScreen && order && (
            <Line label={t('payments.orderDetails.status')}>
              <StatusLabel status={order.orderStatus} />
            </Line>
          )}
          {product?.nonRecurring && (
            <View style={styles.line}>
              <NonRecurringPlanLabel />
            </View>
          )}
          {isBigScreen && (
            <>
              {onPayAgain && (
                <View style={styles.line}>
                  <View style={styles.label}>
                    <StatusLabel status={OrderStatus.Failed} text={t('payments.orderDetails.payDescription')} />
                  </View>
                  <ZorvanButton text={t('payments.orderDetails.pay')} testID="button_pay_again" onPress={onPayAgain} />
                </View>
              )}
              {onCancel && (
                <View style={styles.line}>
                  <View style={styles.label}>
                    <StatusLabel status={OrderStatus.Canceled} text={t('payments.orderDetails.cancelDescription')} />
                  </View>
                  <ZorvanButton
                    text={t('payments.orderDetails.cancel')}
                    testID="button_cancel_order"
                    onPress={onCancel}
                  />
                </View>
              )}
            </>
          )}
          {description && (
            <ZorvanText textType={TextType.Body1} style={styles.description}>
              {description}
            </ZorvanText>
          )}
          {media.length > 0 && <OrderedMedia items={media} end={end} />}
        </FocusParent>
      </SettingsDetails>
    </FocusParent>
  );
}

function Line({ label, children }: { readonly label: string; readonly children: ReactNode }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.line}>
      <ZorvanText textType={TextType.Subhead} style={styles.label}>
        {label}
      </ZorvanText>
      {children}
    </View>
  );
}
