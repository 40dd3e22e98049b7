import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import type { OxxoPaymentInfo } from '../../../model/commerce/subscriptionPayments';
import { isDesktopBrowser, isMobileBrowser } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { useDateTimeFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Popup } from '../../../ui/kit/modal/Popup';
import { PopupAction, popupNegativeActions } from '../../../ui/kit/modal/PopupAction';
import { showToast } from '../../../ui/kit/modal/showToast';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import { Barcode } from './Barcode';
import { saveReceipt } from './saveReceipt';

export interface OxxoReceipt extends OxxoPaymentInfo {
  readonly email: string;
  readonly price: number;
  readonly currency: string;
}

interface Props {
  readonly receipt: OxxoReceipt;
  readonly onClose: () => void;
}

const TAG = 'OxxoReceiptPopup';

/** A television has nowhere to put a file or a copied text. */
const actions =
  isDesktopBrowser || isMobileBrowser
    ? [PopupAction.NEGATIVE, PopupAction.POSITIVE, PopupAction.NEUTRAL]
    : popupNegativeActions;

const stylesUpdater = new LaterStylesUpdater(({ popup, receiptPopup }) =>
  createStyles({
    content: { width: '100%', alignItems: 'center' },
    price: {
      flexDirection: 'row',
      alignItems: 'baseline',
      justifyContent: 'center',
      marginVertical: dimensions.margins.large,
    },
    priceText: { color: receiptPopup.price.text, marginEnd: dimensions.margins.medium },
    priceValue: { color: popup.text },
  }),
);

export function OxxoReceiptPopup({ receipt, onClose }: Props) {
  const { t } = useTranslation();
  const { formatDateTime } = useDateTimeFormatter();
  const styles = useStyles(stylesUpdater);
  const { reference, expirationDate, email: userEmail, currency } = receipt;
  const values = { userEmail, expirationDate: formatDateTime(expirationDate) };
  const price = formatCurrency(receipt.price, currency);
  const { callback: save, isLoading: isSaving } = useAsyncCallback(async () => {
    const lines = [
      t('subscription.oxxoReceipt.instructions', values),
      '',
      `${t('subscription.oxxoReceipt.price')} ${price}`,
    ];
    await saveReceipt(lines, reference).catch((error: unknown) => {
      Log.error(TAG, 'onPositivePress: error downloading PDF', error);
    });
  });
  const copyNumber = async () => {
    try {
      await navigator.clipboard.writeText(reference);
      showToast({ icon: IconType.Check, message: t('subscription.oxxoReceiptPopup.numberCopied') });
    } catch (error) {
      Log.warn(TAG, 'The number could not be copied', error);
    }
  };
  return (
    <Popup
      visible
      title={t('subscription.oxxoReceiptPopup.title')}
      subtitle={t('subscription.oxxoReceiptPopup.instructions', values)}
      actions={actions}
      highlightedAction={PopupAction.NEGATIVE}
      positiveLabel={t('subscription.oxxoReceiptPopup.saveReceipt')}
      neutralLabel={t('subscription.oxxoReceiptPopup.copyNumber')}
      negativeLabel={t('common.close')}
      menuButtonDisabled={[isSaving]}
      menuButtonLoading={[isSaving]}
      onPositive={() => void save()}
      onNeutral={() => void copyNumber()}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <View style={styles.content}>
        <Barcode code={reference} />
        <View style={styles.price}>
          <ZorvanText textType={TextType.ReceiptPopupPriceText} style={styles.priceText}>
            {t('subscription.oxxoReceiptPopup.price')}
          </ZorvanText>
          <ZorvanText textType={TextType.ReceiptPopupPriceValue} style={styles.priceValue}>
            {price}
          </ZorvanText>
        </View>
        <PurchaseTerms
          loadTerms={mw.cms.getOxxoPurchaseTermsDefinition}
          standardTerms={`<p class="ql-align-center">${t('payments.oxxo.purchaseTerms')}</p>`}
        />
      </View>
    </Popup>
  );
}
