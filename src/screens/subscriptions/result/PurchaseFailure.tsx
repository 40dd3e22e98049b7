import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { getAdyenValidationErrorMessage } from '../../../i18n/wording/paymentErrors';
import type { PurchaseErrorTexts } from '../../../i18n/wording/purchaseErrors';
import { describePurchaseError } from '../../../i18n/wording/purchaseErrors';
import { describeStoreError } from '../../../i18n/wording/storeErrors';
import { AdyenValidationError } from '../../../model/commerce/gateways/adyenErrors';
import { isRefusal } from '../../../model/commerce/gateways/refusals';
import { PaymentError } from '../../../model/commerce/PaymentError';
import { ResultView } from './ResultView';

interface Props {
  readonly error: unknown;
  /** To where the viewer can try again. */
  readonly onBack: () => unknown;
}

/** Nothing was started, and no money was taken. */
export function PurchaseFailure({ error, onBack }: Props) {
  const { t } = useTranslation();
  const { title, message, code } = describeFailure(t, error);
  return (
    <ResultView
      success={false}
      error={error}
      title={title ?? t('registration.selectResult.paymentProblem.title')}
      message={message}
      footnote={code}
      actions={[{ testID: 'button_stage_result', text: t('common.tryAgain'), isMain: true, run: onBack }]}
    />
  );
}

/** Why a plan was not bought. */
export function describeFailure(t: Translate, error: unknown): PurchaseErrorTexts {
  const storeTexts = describeStoreError(t, error);
  if (storeTexts) return storeTexts;
  if (error instanceof AdyenValidationError) return { message: getAdyenValidationErrorMessage(error, t) };
  if (isRefusal(error)) return describePurchaseError(t, error);
  const mwError = MWError.fromUnknown(error);
  if (isErrorOfType(mwError, MWErrorType.NotSupported))
    return { title: t('common.error'), message: t('payments.method.purchasingNotAllowed') };
  // What the provider says there is in no language that the viewer has chosen.
  if (error instanceof PaymentError || isErrorOfType(mwError, MWErrorType.UnknownError))
    return { message: t('registration.selectResult.paymentProblem.message') };
  return describePurchaseError(t, error);
}
