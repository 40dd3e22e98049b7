import type { RefObject } from 'react';
import { useSyncExternalStore } from 'react';

const EVENTS = ['enterpictureinpicture', 'leavepictureinpicture'];

function subscribe(notify: () => void): () => void {
  // They come up from the video.
  for (const event of EVENTS) document.addEventListener(event, notify);
  return () => {
    for (const event of EVENTS) document.removeEventListener(event, notify);
  };
}

/** Whether the picture in `host` is shown in a window of its own, outside the page. */
export function useHasWindow(host: RefObject<Node | null>): boolean {
  return useSyncExternalStore(subscribe, () => host.current?.contains(document.pictureInPictureElement) ?? false);
}
