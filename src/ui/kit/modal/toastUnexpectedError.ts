import { t } from '../../../i18n/i18n';
import { IconType } from '../icon/IconType';
import { showToast } from './showToast';

/** For a press that has come to nothing, where the screen still has all that the viewer needs. */
export function toastUnexpectedError(): void {
  showToast({ icon: IconType.WarningCircle, message: t('common.unexpectedError') });
}
