// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { EventEmitter } from '../../core/EventEmitter';
import type { SearchList } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { TitleObject } from '../../model/media/TitleObject';
import { PCChangeStatus } from '../../model/parental/PCChangeStatus';
import type { CatalogEvents } from '../../services/catalog/catalogEvents';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { act, renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import type { SearchState } from './Search';
import { useUnlockedLists } from './useUnlockedLists';

it('leaves out what is locked until it is unlocked, and the other lists as they are', () => {
  const catalog = new EventEmitter<CatalogEvents>();
  bindServices({ catalog, configuration: { lockedItemsHidden: true } });
  let isLocked = true;
  const locked = Object.assign(new TitleObject('no-mercy', ''), { isBlocked: () => isLocked });
  const open = Object.assign(new TitleObject('open', ''), { isBlocked: () => false });
  const lists = new Map<SearchList, MediaObject[]>([
    ['vod', [locked, open]],
    ['epgPvr', [open]],
  ]);

  const { result } = renderHook(() => useUnlockedLists({ lists } as Partial<SearchState> as SearchState));
  const before = result.current;
  expect(before.get('vod')).toEqual([open]);
  isLocked = false;
  act(() => catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedChange));
  expect(result.current.get('vod')).toEqual([locked, open]);
  expect(result.current.get('epgPvr')).toBe(before.get('epgPvr'));
});
