// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { RootReporter, RootReporterBuilder } from '../../backoffice/core/RootReporter';
import type { SearchQuery } from '../../model/catalog/search';
import { SearchFilterKey } from '../../model/catalog/search';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { useSearchSession } from './useSearchSession';

vi.mock('../../platform/flags', async (original) => ({ ...(await original<object>()), isBigScreen: false }));

function setUp() {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const asked: string[] = [];
  const search = ({ phrase }: SearchQuery) => {
    asked.push(phrase);
    return {};
  };
  bindFakePlatform();
  const configuration = { areSearchFiltersEnabled: true, searchMinimumLength: 4, searchTabs: [] };
  bindServices({ catalog: { search }, configuration });
  boProxy.reportersBuilder = { reporter: { notifyUIEvent() {} } as Partial<RootReporter> } as RootReporterBuilder;
  const { result } = renderHook(() => useSearchSession());
  const wait = () => act(() => void vi.runAllTimers());
  return { asked, result, wait };
}

it('looks for a short word only once it is submitted, and remembers all but empty ones', () => {
  const { asked, result, wait } = setUp();
  for (const phrase of ['her', ' ']) {
    act(() => result.current.type(phrase));
    act(() => result.current.leaveField());
    wait();
  }
  expect([asked, result.current.history]).toEqual([[], ['her']]);

  act(() => result.current.submit('her'));
  wait();
  expect([asked, result.current.history]).toEqual([['her'], ['her']]);
});

it('forgets what is still in the field, too, when the press that clears the history has left it', () => {
  const { result, wait } = setUp();
  act(() => result.current.submit('wolf'));
  act(() => result.current.type('lion'));
  act(() => result.current.leaveField());
  act(() => result.current.forgetHistory());
  wait();
  expect(result.current.history).toEqual([]);
});

it('looks again only in another field', () => {
  const { asked, result, wait } = setUp();
  act(() => result.current.type('lion'));
  wait();
  for (const filter of [SearchFilterKey.Title, SearchFilterKey.CastAndCrew]) {
    act(() => result.current.chooseFilter(filter));
    wait();
  }
  expect(asked).toEqual(['lion', 'lion']);
});
