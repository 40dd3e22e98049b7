import { t } from '../../../i18n/i18n';
import type { MediaObject } from '../../../model/media/MediaObject';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';

/** After a deletion that has left some. */
export function tellOfRemaining({ length: count }: readonly MediaObject[]): void {
  showToast({ icon: IconType.WarningCircle, message: t('catalogue.errors.itemNotRemoved', { count }) });
}
