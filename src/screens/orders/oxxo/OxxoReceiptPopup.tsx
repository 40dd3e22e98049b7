import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import type { OxxoReceipt } from '../../../model/commerce/subscriptionPayments';
import { isSavingFilesSupported } from '../../../platform/capabilities';
import { isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateTimeFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Popup } from '../../../ui/kit/modal/Popup';
import {
  PopupAction,
  popupDefaultActions,
  popupNegativeActions,
  popupReversedActions,
} from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { Barcode } from './Barcode';
import { OxxoTerms } from './OxxoTerms';
import { useSaveReceipt } from './useSaveReceipt';

interface Props {
  readonly receipt: OxxoReceipt;
  readonly onClose: () => void;
}

const savingActions = isPhone ? popupDefaultActions : popupReversedActions;
const actions = isSavingFilesSupported ? savingActions : popupNegativeActions;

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
  const { save, isSaving } = useSaveReceipt(receipt);
  const busyButtons = actions.map((action) => action === PopupAction.POSITIVE && isSaving);
  return (
    <Popup
      visible
      title={t('subscription.oxxoReceiptPopup.title')}
      subtitle={t('subscription.oxxoReceiptPopup.instructions', values)}
      actions={actions}
      highlightedAction={PopupAction.NEGATIVE}
      positiveLabel={t('subscription.oxxoReceiptPopup.saveReceipt')}
      negativeLabel={t('common.close')}
      menuButtonDisabled={busyButtons}
      menuButtonLoading={busyButtons}
      onPositive={() => void save()}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <View style={styles.content}>
        <OxxoTerms />
        <View style={styles.price}>
          <ZorvanText textType={TextType.ReceiptPopupPriceText} style={styles.priceText}>
            {t('subscription.oxxoReceiptPopup.price')}
          </ZorvanText>
          <ZorvanText textType={TextType.ReceiptPopupPriceValue} style={styles.priceValue}>
            {price}
          </ZorvanText>
        </View>
        <Barcode code={reference} />
      </View>
    </Popup>
  );
}
