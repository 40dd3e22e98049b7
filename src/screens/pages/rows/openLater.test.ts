// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { Menu } from '../../../cms/Menu';
import { loadAllLaterCode } from '../../../core/loadCode';
import { delay } from '../../../core/timers';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { openCategoryLater } from './openLater';

it.each([
  { what: 'two quick presses on a category open it once', isFocused: true, opened: 1 },
  { what: 'a press opens nothing once the viewer has gone elsewhere', isFocused: false, opened: 0 },
])('$what', async ({ isFocused, opened }) => {
  bindFakePlatform();
  const dispatch = vi.fn();
  const navigation = { dispatch, isFocused: () => isFocused } as Partial<AppNavigation> as AppNavigation;
  const category = new Menu({ ...Menu.empty, slug: 'films' });
  openCategoryLater(navigation, category);
  openCategoryLater(navigation, category);
  await loadAllLaterCode();
  await delay(0);
  expect(dispatch).toHaveBeenCalledTimes(opened);
});
