import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findPlayableRecording } from '../../../model/media/mediaLists';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import type { ZapperParams } from '../../../ui/frame/navigation/AppRouteParams';

/** What the television shows, or else the media player. */
export type Destination = Pick<ZapperParams, 'channelId' | 'eventId'> | { readonly source: MediaObject };

/** A programme plays from its start; one that can't be replayed is watched live on its channel. */
export function getDestination(media: MediaObject): Destination {
  if (!isEvent(media)) return { source: media };
  if (media.hasTstv) return { eventId: media.id };
  if (media.isNow && media.channelId) return { channelId: media.channelId };
  throw new MWError(MWErrorType.PlaybackSourceNotPlayable, `${media} can't be replayed, and isn't on now`);
}

/** The recording that plays in place of a programme. A failure counts as none: the programme may play all the same. */
export async function findRecording(media: MediaObject): Promise<MediaObject | undefined> {
  if (!isEvent(media) || !media.isRecorded) return undefined;
  try {
    return findPlayableRecording(await mw.pvr.getRecordings({ media, type: RecordingType.Single }));
  } catch (error) {
    Log.error('PlayerLauncher', `Error loading recordings for event ${media.id}`, error);
    return undefined;
  }
}
