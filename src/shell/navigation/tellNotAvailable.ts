import { t } from '../../i18n/i18n';
import { withAllTexts } from '../../i18n/translationLoader';
import { IconType } from '../../ui/kit/icon/IconType';

/** The viewer has pressed something that leads nowhere. */
export async function tellNotAvailable(): Promise<void> {
  const { showToast } = await withAllTexts(import('../../ui/kit/modal/showToast'));
  showToast({ icon: IconType.WarningCircle, message: t('notAvailable.title') });
}
