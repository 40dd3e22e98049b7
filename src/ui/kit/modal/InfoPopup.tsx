import { useTranslation } from '../../../i18n/useTranslation';
import type { MessagePopupProps } from './MessagePopup';
import { MessagePopup } from './MessagePopup';

/** A message that is only taken note of. */
export function InfoPopup({ buttonLabel, ...props }: MessagePopupProps & { readonly buttonLabel?: string }) {
  const { t } = useTranslation();
  return <MessagePopup {...props} negativeLabel={buttonLabel || t('common.ok')} />;
}
