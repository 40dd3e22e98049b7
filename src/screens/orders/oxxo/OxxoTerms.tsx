import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PurchaseTerms } from '../../payment/PurchaseTerms';

/** The operator's terms for paying in cash. */
export function OxxoTerms() {
  const { t } = useTranslation();
  return (
    <PurchaseTerms
      loadTerms={mw.cms.getOxxoPurchaseTermsDefinition}
      standardTerms={`<p class="ql-align-center">${t('payments.oxxo.purchaseTerms')}</p>`}
    />
  );
}
