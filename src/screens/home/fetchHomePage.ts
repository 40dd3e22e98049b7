import { defaultHomePageLink, getHomePageLink } from '../../cms/Menu';
import type { Page } from '../../cms/Page';
import { mw } from '../../core/mw';

/** The page that the main menu links to. The usual one is asked for beside the menu, which saves a round trip. */
export async function fetchHomePage(): Promise<Page> {
  const usualPage = mw.cms.getPage(defaultHomePageLink);
  // Its failure counts only if it turns out to be the page, and is then raised by returning it.
  usualPage.catch(() => undefined);
  const link = getHomePageLink(await mw.cms.getMainMenu());
  return link.slug === defaultHomePageLink.slug ? usualPage : mw.cms.getPage(link);
}
