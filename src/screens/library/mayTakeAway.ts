import { mw } from '../../core/mw';
import type { MediaObject } from '../../model/media/MediaObject';
import { ports } from '../../ui/frame/ports';
import { askFirst } from '../profiles/parental/askFirst';

/**
 * Asked before anything that is kept gets deleted or changed. One PIN may lift all locks of a child for hours, and until
 * then nothing tells what is somebody else's.
 */
export async function mayTakeAway(media?: MediaObject): Promise<boolean> {
  // It may lift them itself, and then nobody is asked twice.
  if (media?.isBlocked()) return ports.unlock(media);
  return (await askFirst('deleteWhileLifted')) !== undefined;
}

/** Of a list that other profiles may have, too. */
export async function mayTakeOffList(items: readonly MediaObject[]): Promise<boolean> {
  return !mw.configuration.areListsShared || mayTakeAway(items.find((item) => item.isBlocked()));
}
