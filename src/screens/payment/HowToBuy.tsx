import { useTranslation } from '../../i18n/useTranslation';
import { getMessageFlowPurchaseDescription } from '../../services/payment/purchaseMessage';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { consentLinkStyle, openConsentLink } from '../../ui/frame/consentLinks';
import { PortalLayerPriority } from '../../ui/kit/modal/portals/PortalLayerPriority';
import { RichTextPopup } from '../../ui/kit/text/RichTextPopup';

/** The operator's own words for where a purchase is made elsewhere. */
export function HowToBuy({ onClose }: { readonly onClose: () => void }) {
  const { t } = useTranslation();
  const { data } = useAsyncRequest(() => getMessageFlowPurchaseDescription());
  const content = data || t('payments.dialog.messageFlowDescription');
  return (
    <RichTextPopup
      visible
      title={t('payments.dialog.messageFlowTitle')}
      content={content}
      linkStyle={consentLinkStyle}
      onLinkPress={openConsentLink}
      // A sentence or two, unlike legal texts.
      fullScreen={false}
      // Or it would lie below the list of episodes that it was asked for from.
      layerPriority={PortalLayerPriority.ModalRegular}
      onClose={onClose}
    />
  );
}
