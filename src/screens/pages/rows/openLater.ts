import type { Menu } from '../../../cms/Menu';
import { laterCode, loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';

// What a press needs stands among the code of later screens, which would hold up the first rows.
const loadCategories = laterCode(() => import('./openCategory'));
const loadDestinations = laterCode(() => import('../../../ui/frame/navigation/destinations'));

type OpenReelScreen = typeof import('../../../ui/frame/navigation/destinations').openReelScreen;

export function openCategoryLater(navigation: AppNavigation, category: Menu): void {
  loadCode(loadCategories())
    .then(({ openCategory }) => openCategory(navigation, category))
    .catch(logFailure);
}

export function openReelLater(...reel: Parameters<OpenReelScreen>): void {
  loadCode(loadDestinations())
    .then(({ openReelScreen }) => openReelScreen(...reel))
    .catch(logFailure);
}

function logFailure(error: unknown): void {
  Log.error('PageRow', 'What was pressed could not be opened', error);
}
