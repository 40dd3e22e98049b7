// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { Menu } from '../../cms/Menu';
import { mw } from '../../core/mw';
import { delay } from '../../core/timers';
import { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { NavigationStage } from '../../testing/NavigationStage';
import { act, advance, renderHook } from '../../testing/render';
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

it('a switch of parental control has the subcategories read anew, and a mere change of locks has not', async () => {
  const load = vi.fn(getMenu);
  Object.assign(mw.cms, { getMenu: load });
  const { result } = renderHook(() => useVodCategory({ menuSlug: 'films' }, { onMediaPress: () => {} }), {
    wrapper: NavigationStage,
  });
  await advance(100);
  act(() => mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh));
  expect([result.current.category?.label, load.mock.calls.length]).toEqual(['films', 1]);
  act(() => mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange));
  expect(result.current.category).toBeUndefined();
  await advance(100);
  expect([result.current.category?.label, load.mock.calls.length]).toEqual(['films', 2]);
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
