import type { Menu } from '../../../cms/Menu';
import { laterCode, loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';

// What a press needs stands among the code of later screens, which would hold up the first rows.
const loadCategories = laterCode(() => import('./openCategory'));
const loadDestinations = laterCode(() => import('../../../ui/frame/navigation/destinations'));

export function openCategoryLater(navigation: AppNavigation, category: Menu): void {
  void openWith(loadCategories, navigation, ({ openCategory }) => openCategory(navigation, category));
}

export function openReelLater(navigation: AppNavigation, id: string, filter?: ContentFilter, title?: string): void {
  void openWith(loadDestinations, navigation, ({ openReelScreen }) => openReelScreen(navigation, id, filter, title));
}

let pressCount = 0;

async function openWith<Code>(
  load: () => Promise<Code>,
  navigation: AppNavigation,
  open: (code: Code) => Promise<void> | void,
): Promise<void> {
  const press = ++pressCount;
  try {
    const code = await loadCode(load());
    // Nothing has told that the code was on its way, so the viewer may have pressed again, or gone elsewhere.
    if (press === pressCount && navigation.isFocused()) await open(code);
  } catch (error) {
    Log.error('PageRow', 'What was pressed could not be opened', error);
  }
}
