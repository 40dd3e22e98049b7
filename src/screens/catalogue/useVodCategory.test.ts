// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { Menu } from '../../cms/Menu';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { NavigationStage } from '../../testing/NavigationStage';
import { advance, renderHook } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { useVodCategory } from './useVodCategory';

async function getMenu(slug: string): Promise<Menu> {
  await delay(slug === 'slow' ? 500 : 100);
  return new Menu({ ...Menu.empty, slug, title: slug });
}

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
  bindServices({ catalog: serviceWith({}), customer: serviceWith({}), configuration: {} });
  Object.assign(mw, { cms: { getMenu }, language: { uiLanguage: 'en' } });
});

it('names the category to which the newest link leads, whichever answer comes last', async () => {
  const { result, rerender } = renderHook((menuSlug) => useVodCategory({ menuSlug }, { onMediaPress: () => {} }), {
    initialProps: 'slow',
    wrapper: NavigationStage,
  });
  await advance(100);
  rerender('newest');
  await advance(100);
  expect(result.current.category?.label).toBe('newest');
  await advance(1000);
  expect(result.current.category?.label).toBe('newest');
});
