import { mw } from '../../../core/mw';
import { isRecording } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { feedOf, useMirror } from './useMirror';

const lockChanges = feedOf(() => mw.catalog, CatalogEvent.PCSettingsChanged);

/** Whether parental control hides it now; of a single recording, its programme. Only who sees a change is drawn anew. */
export function useMediaPCBlocked(media: MediaObject | undefined): boolean {
  const judged = (isRecording(media) && media.event) || media;
  return useMirror(lockChanges, () => judged?.isBlocked() === true, { inputs: [judged] });
}
