import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isBigScreen } from '../../platform/flags';
import type { OperatorPopup } from '../../services/alerts/popupEvents';
import { TextType } from '../../ui/foundation/text/TextType';
import { consentLinkStyle } from '../../ui/frame/consentLinks';
import { RichTextPopup } from '../../ui/kit/text/RichTextPopup';

interface Props {
  readonly notification: OperatorPopup;
  readonly onClose: () => void;
}

function openLink(link: string): void {
  mw.system
    .openLink(link)
    .catch((error: unknown) => Log.error('NotificationsPopup', 'Error opening link', link, error));
}

/** A message from the operator, which the viewer has to acknowledge. */
export function NotificationsPopup({ notification: { id, content }, onClose }: Props) {
  return (
    <RichTextPopup
      key={id}
      visible
      fullScreen
      title={content.title}
      titleType={TextType.VoucherPopupTitle}
      content={content.message}
      // It comes unasked, and is read from the sofa.
      textType={isBigScreen ? TextType.Body : undefined}
      linkStyle={consentLinkStyle}
      onLinkPress={openLink}
      onClose={onClose}
    />
  );
}
