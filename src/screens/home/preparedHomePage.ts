import type { MenuLink } from '../../cms/Menu';
import { defaultHomePageLink, getHomePageLink, LinkType } from '../../cms/Menu';
import type { Page } from '../../cms/Page';
import { mw } from '../../core/mw';
import { waitAtMost } from '../../core/timers';
import { isMobile } from '../../platform/flags';
import { isHeroBanner, isHotspot } from '../pages/stack/componentPredicates';
import { PageStack } from '../pages/stack/PageStack';
import { LazyPromotionalBanner } from '../promotions/usePageBanner';
import { fetchHomePage } from './fetchHomePage';
import {
  geDefaultUnsupportedComponentTypes,
  getContentQueryFlagsForDynamicBanner,
  getDefaultComponentsPlacement,
  getDefaultUnsupportedPromotionalBannerTypes,
} from './homeBanners';

/** A viewer who waits for longer gets the screen with its rows still loading. */
const FIRST_ROW_PATIENCE_MS = 300;

/** Travels while the viewer is signed in, so that the screen is drawn once, with its first row. */
let prepared: PageStack | undefined;

/** The banner is what the viewer looks at first. Once the first row is being drawn, code arrives late. */
async function withBanner(request: Promise<Page>): Promise<Page> {
  const page = await request;
  const components = page.componentGroup.flatMap((group) => group.components);
  if (components.some((component) => isHeroBanner(component) || isHotspot(component))) {
    void LazyPromotionalBanner.preload();
  }
  return page;
}

function createStack(slug: string, fetchPage: () => Promise<Page>): PageStack {
  return new PageStack({
    tag: 'HomeScreen',
    drawsGrids: isMobile,
    slug,
    fetchPage: () => withBanner(fetchPage()),
    getUnsupportedComponentTypes: geDefaultUnsupportedComponentTypes,
    getComponentsPlacement: getDefaultComponentsPlacement,
    getUnsupportedPromotionalBannerTypes: getDefaultUnsupportedPromotionalBannerTypes,
    getContentQueryFlags: getContentQueryFlagsForDynamicBanner,
  });
}

/** A start replaces the services, and what was asked of the old ones may be another viewer's or another operator's. */
function getPreparedPage(): PageStack {
  if (!prepared || prepared.isOutdated) {
    prepared?.stop();
    prepared = createStack(defaultHomePageLink.slug, fetchHomePage);
  }
  return prepared;
}

/** Asks for the page ahead of the screen that will take it. */
export function prepareHomePage(): void {
  getPreparedPage().fetch();
}

/** Never rejects, and never takes long. */
export async function awaitFirstRow(): Promise<void> {
  const page = getPreparedPage();
  page.start();
  await waitAtMost(FIRST_ROW_PATIENCE_MS, page.awaitFirstRow());
}

/** By the link of the menu's entry. Only the first that opens a home screen has its page prepared. */
export function takeHomePage(link?: MenuLink): PageStack {
  if (link?.type === LinkType.PAGE && link.slug !== getHomePageLink(mw.cms.getKnownMainMenu()).slug) {
    return createStack(link.slug, () => mw.cms.getPage(link));
  }
  const page = getPreparedPage();
  prepared = undefined;
  return page;
}
