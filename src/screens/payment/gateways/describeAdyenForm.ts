import type { Translate } from '../../../i18n/i18n';
import { TextType } from '../../../ui/foundation/text/TextType';

/** What stands around the provider's form, whatever it is for. */
export function describeAdyenForm(t: Translate) {
  return {
    title: t('subscription.purchase.adyen.choosePaymentMethod'),
    subtitle: t('subscription.purchase.adyen.phoneNumberRequired'),
    subtitleType: TextType.Callout,
    cancelLabel: t('subscription.purchase.adyen.cancel'),
    giveUpLabel: t('subscription.purchase.adyen.cancelOrder'),
  };
}
