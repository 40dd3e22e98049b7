import { useTranslation } from '../../../i18n/useTranslation';
import { fetchMainSubscriptionOverview } from '../../../services/subscriptions/overview';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { findBankSlip, findReceipt } from '../manage/paperActions';

/** Opens the slip or the barcode with which the viewer pays elsewhere. */
export function PaperButton() {
  const { t } = useTranslation();
  // Asked for before the press: a browser opens no tab later.
  const { data, isLoading } = useAsyncRequest(fetchMainSubscriptionOverview);
  const overview = data?.held && { subscription: data.subscription, held: data.held };
  const action = overview && (findBankSlip(t, overview) ?? findReceipt(t, overview));
  if (!action && !isLoading) return null;
  return (
    <FormAsyncButton
      positive
      hasTvPreferredFocus
      testID="button_paper"
      text={action?.text}
      loading={isLoading}
      onPress={async () => action?.run()}
    />
  );
}
