// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { ComponentType } from '../../cms/componentTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { componentOf } from '../../testing/pageRecords';
import { act, renderHook } from '../../testing/render';
import { PagePlace } from './PagePlace';
import { useBannerColumn } from './useBannerColumn';

vi.hoisted(() => vi.stubEnv('VITE_BUILD_PLATFORM', 'tizen'));

it('leaves a viewer in the rows when an empty banner has something to show after all', () => {
  bindFakePlatform();
  const components = [componentOf('', ComponentType.HeroBanner)];
  const { result } = renderHook(() => useBannerColumn(components, []));
  const show = (itemCount: number) => {
    act(() => result.current.banner?.onItemsChange(itemCount));
    return result.current.place;
  };
  expect(show(5)).toBe(PagePlace.Banner);
  expect([show(0), show(5)]).toEqual([PagePlace.FirstRow, PagePlace.FirstRow]);
});
