import { isBigScreen } from '../../platform/flags';
import type { OperatorPopup } from '../../services/alerts/popupEvents';
import { TextType } from '../../ui/foundation/text/TextType';
import { consentLinkStyle, openConsentLink } from '../../ui/frame/consentLinks';
import { RichTextPopup } from '../../ui/kit/text/RichTextPopup';

interface Props {
  readonly notification: OperatorPopup;
  readonly onClose: () => void;
}

/** A message from the operator, which the viewer has to acknowledge. */
export function NotificationsPopup({ notification: { id, content }, onClose }: Props) {
  return (
    <RichTextPopup
      key={id}
      visible
      width={isBigScreen ? 1300 : undefined}
      title={content.title}
      titleType={TextType.VoucherPopupTitle}
      content={content.message}
      // It comes unasked, and is read from the sofa.
      textType={isBigScreen ? TextType.Body : undefined}
      linkStyle={consentLinkStyle}
      onLinkPress={openConsentLink}
      onClose={onClose}
    />
  );
}
