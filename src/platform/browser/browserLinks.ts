import type { LinkService } from '../links';
import { clearHash } from '../pageAddress';

/** The page's address is the link, whose part behind the "#" the browser changes without loading the page anew. */
export const browserLinks: LinkService = {
  getLaunchLink: async () => (location.hash ? location.href : undefined),
  onOpened(listener) {
    let isFormerEntry = false;
    // Only what the application has added to the browser's history has a state.
    const onPopState = ({ state }: PopStateEvent) => {
      isFormerEntry = Boolean(state);
    };
    // Back leads to entries that still name a link which has been opened since.
    const onHashChange = ({ newURL }: HashChangeEvent) => (isFormerEntry ? clearHash() : listener(newURL));
    addEventListener('popstate', onPopState);
    addEventListener('hashchange', onHashChange);
    return () => {
      removeEventListener('popstate', onPopState);
      removeEventListener('hashchange', onHashChange);
    };
  },
  forget(link) {
    if (location.href === link) clearHash();
  },
};
