import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import type { OxxoReceipt } from '../../../model/commerce/subscriptionPayments';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { useDateTimeFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { toastUnexpectedError } from '../../../ui/kit/modal/toastUnexpectedError';
import { saveReceipt } from './saveReceipt';

/** As a PDF, with all that the viewer needs at the till. */
export function useSaveReceipt({ reference, expirationDate, email, price, currency }: OxxoReceipt) {
  const { t } = useTranslation();
  const { formatDateTime } = useDateTimeFormatter();
  const { callback: save, isLoading: isSaving } = useAsyncCallback(async () => {
    const values = { userEmail: email, expirationDate: formatDateTime(expirationDate) };
    const lines = [
      t('subscription.oxxoReceipt.instructions', values),
      '',
      `${t('subscription.oxxoReceipt.price')} ${formatCurrency(price, currency)}`,
    ];
    await saveReceipt(lines, reference).catch((error: unknown) => {
      Log.error('OxxoReceipt', 'onPositivePress: error downloading PDF', error);
      toastUnexpectedError();
    });
  });
  return { save, isSaving };
}
