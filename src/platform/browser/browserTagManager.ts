import type { TagManager } from '../advertising';

/** What the tags of a page listen to. Without their script nobody would ever read it. */
let layer: object[] | undefined;

export const browserTagManager: TagManager = {
  initialize(tagId) {
    if (layer) return;
    layer = [{ 'gtm.start': Date.now(), event: 'gtm.js' }];
    const script = document.createElement('script');
    script.src = `https://www.googletagmanager.com/gtm.js?id=${tagId}`;
    script.onerror = () => {
      layer = undefined;
    };
    Object.assign(window, { dataLayer: layer });
    document.head.append(script);
  },
  sendGTMEvent: (event, parameters) => void layer?.push({ event, ...parameters }),
};
