// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { RootReporter, RootReporterBuilder } from '../../backoffice/core/RootReporter';
import type { SearchQuery } from '../../model/catalog/search';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { useSearchSession } from './useSearchSession';

it('looks for a short word only once it is submitted, and remembers all but empty ones', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const asked: string[] = [];
  const search = ({ phrase }: SearchQuery) => {
    asked.push(phrase);
    return {};
  };
  bindFakePlatform();
  bindServices({ catalog: { search }, configuration: { searchMinimumLength: 4, searchTabs: [] } });
  boProxy.reportersBuilder = { reporter: { notifyUIEvent() {} } as Partial<RootReporter> } as RootReporterBuilder;
  const { result } = renderHook(() => useSearchSession());

  act(() => result.current.type('her'));
  for (const phrase of ['her', ' ']) act(() => result.current.remember(phrase));
  act(() => void vi.runAllTimers());
  expect([asked, result.current.history]).toEqual([[], ['her']]);

  act(() => result.current.submit('her'));
  act(() => void vi.runAllTimers());
  expect([asked, result.current.history]).toEqual([['her'], ['her']]);
});
