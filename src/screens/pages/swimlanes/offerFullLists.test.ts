import { expect, it, vi } from 'vitest';
import { ComponentDataSourceType } from '../../../cms/componentTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { componentOf } from '../../../testing/pageRecords';
import type { PageStack } from '../stack/PageStack';
import { offerFullLists } from './offerFullLists';

vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isMobile: true }));

const films = componentOf('films');
const genres = { ...films, dataSource: { type: ComponentDataSourceType.Menu, menuSlug: 'genres' } as const };

it.each([
  { component: films, isCut: true, offer: 'all' },
  { component: films, isCut: false, offer: 'all in the header' },
  { component: genres, isCut: false, offer: undefined },
])('offers $offer by touch where a row is cut: $isCut', ({ component, isCut, offer }) => {
  const swimlane = { id: 'row', items: [new TitleObject('film')], component, showAll: undefined };
  const row = { component, loader: { isCut, swimlane } };
  const stack = { rows: [row], redraw() {}, onChange: () => () => {} };
  offerFullLists(stack as unknown as PageStack, () => ({
    showAll: { name: 'all', label: '', onPress() {} },
    showAllInHeader: { name: 'all in the header', label: '', onPress() {} },
    isAlwaysOffered: false,
    shows: () => true,
  }));
  expect(row.loader.swimlane.showAll).toEqual(offer && expect.objectContaining({ name: offer }));
});
