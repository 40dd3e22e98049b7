import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Popup } from '../../../ui/kit/modal/Popup';
import { PopupAction } from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describePress, describeRental, nameContent, nameProduct } from './describeRental';
import type { PurchaseState, TitlePurchase } from './TitlePurchase';

const ACTIONS = [PopupAction.NEGATIVE, PopupAction.NEUTRAL, PopupAction.POSITIVE];

/** Beside each other, with the longest price. */
const WIDTH_FOR_THREE_BUTTONS = isBigScreen ? 1200 : undefined;

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    text: { color: popup.text, textAlign: 'center', width: '100%', marginBottom: dimensions.margins.large },
  }),
);

interface Props {
  readonly purchase: TitlePurchase;
  readonly state: PurchaseState;
}

/** The last look at what is paid without a form: by the operator's bill, or not at all. */
export function ConfirmPurchase({ purchase, state }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { products, product, price } = state;
  if (!product || !price) return null;
  const hasOthers = products.length > 1;
  const kind = product.isPPV ? 'ppvTitle' : product.isAvailableToRent ? 'rent' : 'buy';
  const sum = formatCurrency(price.amount, price.currency);
  const content = nameContent(t, product, purchase.subject);
  return (
    <Popup
      visible
      scrollable
      menuHasPreferredFocus
      width={hasOthers ? WIDTH_FOR_THREE_BUTTONS : undefined}
      title={t(`payments.dialog.${kind}`)}
      subtitle={price.amount > 0 ? t('payments.dialog.addFee', { price: sum }) : t('payments.dialog.free')}
      subtitleType={TextType.PaymentProductDescription}
      actions={ACTIONS}
      negativeLabel={t('common.cancel')}
      neutralLabel={hasOthers ? t('common.back') : undefined}
      positiveLabel={describePress(t, product, price)}
      onNegative={purchase.close}
      onNeutral={purchase.goBack}
      onPositive={purchase.confirm}
      onModalClose={purchase.close}
    >
      <ZorvanText textType={TextType.PaymentProductPrice} style={styles.text}>
        {nameProduct(product, purchase.subject)}
      </ZorvanText>
      {[content, isPhone ? undefined : product.description, describeRental(t, product)].map(
        (text) =>
          text && (
            <ZorvanText key={text} textType={TextType.PaymentProductDescription} style={styles.text}>
              {text}
            </ZorvanText>
          ),
      )}
    </Popup>
  );
}
