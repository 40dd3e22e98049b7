/*
 * Runs the adapter against the demo operator and follows its menus as a viewer could. The first
 * test walks the whole on-demand tree, counts the items of each list and collects the component
 * types met on the way, then checks the log for entries that were left out. The second turns a
 * vendor's folder into a page and reads the first row of it.
 */
import { beforeEach, expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { isComponentFilterBased } from '../../../cms/componentKinds';
import { ComponentType } from '../../../cms/componentTypes';
import type { Menu } from '../../../cms/Menu';
import { LinkType } from '../../../cms/Menu';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { stopCalendar } from '../../../testing/stopCalendar';

beforeEach(stopCalendar);

// The helpers fill sizes and types as they walk, so the expectations must come after the whole
// tree has been read.
it('reads every page and category to which the on-demand menu leads', async () => {
  const { adapter, log } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  const sizes: Record<string, number> = {};
  const types = new Set<ComponentType>();

  // Reads a list to its end and notes its length under its name. A second list of the same name
  // would overwrite the first count.
  const readContent = async (name: string, filters: readonly ContentFilter[]) => {
    sizes[name] = (await fetchWholeGeneratorContent(adapter.getContent(filters, { pageSize: 100 }))).length;
  };
  // Goes depth first and one request at a time: the menu's own filter, then the page it links to,
  // then its children. It keeps no record of where it has been, so it ends only if the menus form
  // no loop.
  const readMenu = async ({ slug, items, filter, link }: Menu): Promise<void> => {
    if (filter) await readContent(slug, [filter]);
    const page = link && (await adapter.getPage(link));
    // Only the first component group is looked at, and a menu without a link simply has no
    // components.
    for (const component of page?.componentGroup[0]?.components ?? []) {
      types.add(component.type);
      if (isComponentFilterBased(component)) await readContent(component.title, component.dataSource.filters);
    }
    // Each child is fetched anew by its slug, so the walk does not depend on how much of the tree
    // one answer holds.
    for (const item of items) await readMenu(await adapter.getMenu(item.slug, 1));
  };
  await readMenu(await adapter.getMenu('vod-root', 1));

  // toMatchObject ignores other names, so the catalogue can gain lists. The 0 shows that an empty
  // category is read without an error.
  expect(sizes).toMatchObject({ 'new-films': 60, 'film-of-the-week': 1, 'coming-soon': 0, 'One of each': 15 });
  const { DynamicBanner, Grid, GridMenu, HeroBanner, Hotspot, SwimlaneMenu, SwimlaneReels } = ComponentType;
  expect([...types]).toEqual(
    expect.arrayContaining([DynamicBanner, Grid, GridMenu, HeroBanner, Hotspot, SwimlaneMenu, SwimlaneReels]),
  );
  // An entry that an editor has begun, and no more.
  expect(log().match(/Item left out of \S+|Not supported type|invalid dataSource/g)).toEqual([
    'Item left out of menu.items',
  ]);
});

it("makes a page of a vendor's folder, with a row for each entry", async () => {
  const { adapter } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  // The link has no title, so the page falls back on the one of the folder.
  const page = await adapter.getPage({ type: LinkType.DYNAMIC, slug: '', folder: 'genres', vendor: 'studio' });
  const [drama] = page.componentGroup[0]?.components ?? [];
  // Narrows the type for the lines below, and fails the test if the first row has no filter to
  // read.
  if (!drama || !isComponentFilterBased(drama)) return expect.unreachable();
  expect([page.title, drama.title]).toEqual(['By genre', 'Drama']);
  expect((await adapter.getContent(drama.dataSource.filters, { pageSize: 20 }).next()).value).toHaveLength(20);
});
