// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { VodFilter } from '../../../model/catalog/ContentFilter';
import { SortVodBy } from '../../../model/catalog/sorting';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals } from '../../../testing/modalStage';
import type { VodScreenQueryParametersProps } from './VodScreenQueryParameters';
import { VodScreenQueryParameters } from './VodScreenQueryParameters';

type Change = Partial<VodScreenQueryParametersProps>;

/**
 * Draws the row with a full set of props overlaid by `first`, and records each callback as a word
 * in the order of the calls.
 */
function renderRow(first: Change) {
  const reports: string[] = [];
  const props: VodScreenQueryParametersProps = {
    shouldDisplayQueryParameters: true,
    shouldDisplaySortOptions: true,
    isSeenFilterAvailable: true,
    supportedSortOptions: [SortVodBy.Title],
    filterOptions: [{ key: VodFilter.All, filter: VodFilter.All, label: 'All' }],
    onSortOrderSelected: vi.fn(),
    onFilterSelected: vi.fn(),
    onLoadStart: () => reports.push('start'),
    // The flag becomes a word, so one joined string checks both the order of the calls and their
    // argument.
    onLoadEnd: (isEmpty) => reports.push(isEmpty ? 'empty' : 'filled'),
    onFirstTileMount: () => reports.push('tile'),
  };
  // Each drawing starts again from the base props. Changes do not add up, so `update({})` drops
  // whatever the first drawing had overridden.
  const draw = (change: Change) => <VodScreenQueryParameters {...props} {...change} />;
  const { rerender } = renderWithModals(draw(first));
  // `splice(0)` empties the list as it returns it, so each take holds what came since the last
  // one, and an empty string means no reports.
  return { takeReports: () => reports.splice(0).join(), update: (change: Change) => rerender(draw(change)) };
}

// `void` keeps the hook from returning a value, as Vitest would take a returned function for a
// teardown.
beforeAll(() => void bindFakePlatform());

it.each<[string, Change]>([
  ['start,filled,tile', { shouldDisplaySortOptions: false }],
  ['start,filled,tile', { filterOptions: [] }],
  ['start,empty,tile', { shouldDisplaySortOptions: false, isSeenFilterAvailable: false }],
  ['start,empty,tile', { supportedSortOptions: [], filterOptions: [] }],
  ['start,empty', { shouldDisplayQueryParameters: false }],
])('reports %s with %j', (reports, change) => {
  expect(renderRow(change).takeReports()).toBe(reports);
});

it('reports again when it appears, but not when the viewer chooses', () => {
  const { takeReports, update } = renderRow({ shouldDisplayQueryParameters: false });
  // Discards what the hidden row reported, so that the next take covers its appearance alone.
  takeReports();
  update({});
  expect(takeReports()).toBe('start,filled,tile');
  update({ currentSortOrder: { type: SortVodBy.Title, ascending: true } });
  expect(takeReports()).toBe('');
});
