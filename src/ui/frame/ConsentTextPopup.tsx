import { useTranslation } from '../../i18n/useTranslation';
import type { ConsentDefinition } from '../../model/account/customer';
import { popupNegativeActions } from '../kit/modal/PopupAction';
import type { RichTextPopupProps } from '../kit/text/RichTextPopup';
import { RichTextPopup } from '../kit/text/RichTextPopup';
import { consentLinkStyle, openConsentLink } from './consentLinks';

interface Props extends Pick<RichTextPopupProps, 'titleStyle'> {
  /** Its text shows while there is one. */
  readonly consent?: ConsentDefinition;
  readonly onClose: () => void;
}

/** What the viewer is asked to agree to, in full. */
export function ConsentTextPopup({ consent, titleStyle, onClose }: Props) {
  const { t } = useTranslation();
  return (
    <RichTextPopup
      visible={consent !== undefined}
      testID="modal_consent"
      title={consent?.title}
      titleStyle={titleStyle}
      content={consent?.consent}
      linkStyle={consentLinkStyle}
      onLinkPress={openConsentLink}
      actions={popupNegativeActions}
      negativeLabel={t('settings.consents.close')}
      menuHasPreferredFocus={false}
      onNegative={onClose}
      onModalClose={onClose}
    />
  );
}
