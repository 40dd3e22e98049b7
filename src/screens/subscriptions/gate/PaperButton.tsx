import { useTranslation } from '../../../i18n/useTranslation';
import type { SubscriptionOverview } from '../../../services/subscriptions/overview';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { findBankSlip, findReceipt } from '../manage/paperActions';

interface Props {
  /** Asked for before the press: a browser opens no tab later. */
  readonly overview?: SubscriptionOverview;
  readonly isLoading: boolean;
}

/** Opens the slip or the barcode with which the viewer pays elsewhere. */
export function PaperButton({ overview, isLoading }: Props) {
  const { t } = useTranslation();
  const held = overview?.held && { subscription: overview.subscription, held: overview.held };
  const action = held && (findBankSlip(t, held) ?? findReceipt(t, held));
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
