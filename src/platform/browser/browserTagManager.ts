import type { TagManager } from '../advertising';

/** What the tags of a page listen to. Without their script nobody would ever read it. */
let layer: object[] | undefined;

export const browserTagManager: TagManager = {
  initialize(tagId) {
    if (layer) return;
    // The page may have forbidden some kinds of tags in it.
    const page: Window & { dataLayer?: object[] } = window;
    page.dataLayer ??= [];
    layer = page.dataLayer;
    layer.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
    const script = document.createElement('script');
    script.src = `https://www.googletagmanager.com/gtm.js?id=${tagId}`;
    script.onerror = () => {
      layer = undefined;
    };
    document.head.append(script);
  },
  sendGTMEvent(event, parameters = {}) {
    layer?.push({ event, ...parameters });
    // What was pushed goes along with all later events, also those of whoever signs in next.
    if ('userId' in parameters) layer?.push(Object.fromEntries(Object.keys(parameters).map((key) => [key, undefined])));
  },
};
