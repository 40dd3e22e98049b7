import type { Menu } from '../../../cms/Menu';
import { CodeLoadError } from '../../../core/errors';
import { loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import { openVodCategory } from '../../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';

/** What a press on a category does, wherever it stands. */
export async function openCategory(navigation: AppNavigation, category: Menu): Promise<void> {
  if (category.isAdult) await openForAdults(() => openVodCategory(navigation, category));
  else openVodCategory(navigation, category);
}

/** What is for adults alone may take an adult's PIN. */
export async function openForAdults(open: () => void): Promise<void> {
  try {
    if (!isAdultContentProtected() || (await askAdult())) open();
  } catch (error) {
    Log.error('openForAdults', 'Could not ask for the PIN', error);
    // The viewer is offered to reload.
    if (!(error instanceof CodeLoadError))
      showToast({ icon: IconType.WarningCircle, message: t('common.unexpectedError') });
  }
}

/** Also where such categories are hidden: a list that was read before that still has them. */
function isAdultContentProtected(): boolean {
  const { isPCEnabled = false, protectAdultContent = false } = mw.customer.currentProfile ?? {};
  return isPCEnabled || protectAdultContent;
}

async function askAdult(): Promise<boolean> {
  const { authorizeAdult } = await loadCode(import('../../profiles/parental/authorizeAdult'));
  return authorizeAdult();
}
