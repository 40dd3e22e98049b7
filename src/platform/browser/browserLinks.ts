import type { LinkService } from '../links';
import { clearHash } from '../pageAddress';

/** The page's address is the link, whose part behind the "#" the browser changes without loading the page anew. */
export const browserLinks: LinkService = {
  getLaunchLink: async () => (location.hash ? location.href : undefined),
  onOpened(listener) {
    const onHashChange = ({ newURL }: HashChangeEvent) => listener(newURL);
    addEventListener('hashchange', onHashChange);
    return () => removeEventListener('hashchange', onHashChange);
  },
  forget(link) {
    if (location.href === link) clearHash();
  },
};
