// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { Menu } from '../../cms/Menu';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { getScreensFromMenu } from '../../ui/frame/menu/menuScreens';
import { useMenuPress } from './useMenuPress';

test('each of two entries for vouchers leads to them', () => {
  bindFakePlatform();
  bindServices({ customer: {}, configuration: { voucherRedemptionEnabled: true } });
  const items = ['gift', 'code'].map((slug) => new Menu({ title: slug, slug, screen: 'voucher-redemption' }));
  const { screens } = getScreensFromMenu(new Menu({ ...Menu.empty, items }));
  const onNavigationPress = vi.fn(() => true);
  const { result } = renderHook(() => useMenuPress(screens, onNavigationPress));
  for (const { appRoute } of screens) result.current(appRoute);
  expect(onNavigationPress.mock.calls).toEqual([['voucher-redemption'], ['voucher-redemption']]);
});
