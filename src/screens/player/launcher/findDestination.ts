import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findPlayableRecording } from '../../../model/media/mediaLists';
import { RecordingType } from '../../../model/recordings/recordingTypes';
import type { ZapperParams } from '../../../ui/frame/navigation/AppRouteParams';

/** What the television shows, or else the media player. */
export type Destination = Pick<ZapperParams, 'channelId' | 'eventId'> | { readonly source: MediaObject };

/** A programme plays as its recording, or else from its start; one that can't be replayed is watched live on its channel. */
export async function findDestination(media: MediaObject): Promise<Destination> {
  if (!isEvent(media)) return { source: media };
  const recording = media.isRecorded ? await getPlayableRecording(media) : undefined;
  if (recording) return { source: recording };
  if (media.hasTstv) return { eventId: media.id };
  if (media.isNow && media.channelId) return { channelId: media.channelId };
  throw new MWError(MWErrorType.PlaybackSourceNotPlayable, `${media} can't be replayed, and isn't on now`);
}

/** A failure counts as no recording: the programme may play all the same. */
async function getPlayableRecording(event: EventObject) {
  try {
    return findPlayableRecording(await mw.pvr.getRecordings({ media: event, type: RecordingType.Single }));
  } catch (error) {
    Log.error('PlayerLauncher', `Error loading recordings for event ${event.id}`, error);
    return undefined;
  }
}
