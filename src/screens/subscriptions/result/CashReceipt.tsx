import { useTranslation } from '../../../i18n/useTranslation';
import { isSavingFilesSupported } from '../../../platform/capabilities';
import { isPhone } from '../../../platform/flags';
import type { PurchaseOutcome } from '../../../services/subscriptions/purchaseOutcome';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDateTimeFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Barcode } from '../../orders/oxxo/Barcode';
import { OxxoTerms } from '../../orders/oxxo/OxxoTerms';
import { useSaveReceipt } from '../../orders/oxxo/useSaveReceipt';
import type { ResultAction } from './ResultView';
import { ResultView } from './ResultView';
import { SubscriptionSummary } from './SubscriptionSummary';

interface Props {
  readonly outcome: Extract<PurchaseOutcome, { readonly kind: 'cash' }>;
  /** Without it the viewer can only sign out, or close. */
  readonly onBrowse?: () => unknown;
  readonly onLogout?: () => unknown;
  readonly onRefresh: () => Promise<void>;
  readonly onCancel: () => void;
  readonly onClose: () => unknown;
}

const { margins } = dimensions;

const styles = createStyles({
  barcode: { alignSelf: 'center', maxWidth: '100%', marginTop: margins.medium },
  pair: { width: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  tile: { flexShrink: 1, width: '50%', marginEnd: margins.xLarge },
  below: { width: '100%', marginTop: margins.xxxLarge },
});

/** What the viewer pays at a till. */
export function CashReceipt({ outcome, onRefresh, onCancel, onClose, ...waysOut }: Props) {
  const { plan, receipt } = outcome;
  const { t } = useTranslation();
  const { formatDateTime } = useDateTimeFormatter();
  const { save } = useSaveReceipt(receipt);
  const { isPortrait } = useScreenInfo('CashReceipt').orientation;
  const { reference, email, expirationDate } = receipt;
  const texts = 'registration.subscriptionSummary.oxxo';
  const isColumn = isPhone || isPortrait;
  const bought = { plan, expirationDate };
  return (
    <ResultView
      isPending
      title={t(`${texts}.title`)}
      message={t(`${texts}.subtitle`, { email, expiry: formatDateTime(expirationDate) })}
      actions={[
        isSavingFilesSupported && {
          testID: 'button_save_receipt',
          text: t(`${texts}.action.saveReceipt`),
          run: save,
        },
        { testID: 'button_refresh', text: t(`${texts}.action.refresh`), run: onRefresh },
        findWayOut(),
        outcome.canCancel && { testID: 'button_cancel_order', text: t(`${texts}.action.cancelOrder`), run: onCancel },
        { testID: 'button_close', text: t('common.close'), run: onClose },
      ]}
      below={
        <View style={styles.below}>
          {isColumn ? (
            <SubscriptionSummary {...bought} />
          ) : (
            <View style={styles.pair}>
              <View style={styles.tile}>
                <SubscriptionSummary {...bought} isColumn />
              </View>
              <Barcode code={reference} />
            </View>
          )}
        </View>
      }
    >
      <OxxoTerms />
      {isColumn && (
        <View style={styles.barcode}>
          <Barcode code={reference} />
        </View>
      )}
    </ResultView>
  );

  /** For who can't watch before it is paid. */
  function findWayOut(): ResultAction | undefined {
    const { onBrowse, onLogout } = waysOut;
    if (onBrowse) {
      const text = t(`${texts}.action.browseCatalog`);
      return { testID: 'button_browse_catalog', text, isMain: true, run: onBrowse };
    }
    return onLogout && { testID: 'button_logout', text: t(`${texts}.action.logout`), isMain: true, run: onLogout };
  }
}
