import type { Menu } from '../../../cms/Menu';
import { loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import { openVodCategory } from '../../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';

/** What a press on a category does, wherever it stands. One for adults may take an adult's PIN. */
export async function openCategory(navigation: AppNavigation, category: Menu): Promise<void> {
  try {
    if (category.isAdult && isAdultContentProtected() && !(await askAdult())) return;
    openVodCategory(navigation, category);
  } catch (error) {
    Log.error('openCategory', `Could not open ${category.slug}`, error);
    showToast({ icon: IconType.WarningCircle, message: t('common.unexpectedError') });
  }
}

function isAdultContentProtected(): boolean {
  const profile = mw.customer.currentProfile;
  if (!profile) return false;
  return profile.isPCEnabled ? profile.showAdultContent : profile.protectAdultContent;
}

async function askAdult(): Promise<boolean> {
  const { authorizeAdult } = await loadCode(import('../../profiles/parental/authorizeAdult'));
  return authorizeAdult();
}
