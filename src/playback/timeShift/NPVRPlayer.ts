import { isRecording } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import type { ContentNames } from '../controller/Description';
import { BookmarkedPlayer } from '../onDemand/BookmarkedPlayer';
import type { StartPlaybackRequest } from '../playbackRecords';
import { getChannelName, getProgrammeName } from './programmeNames';

/** Plays a network recording. */
export class NPVRPlayer extends BookmarkedPlayer {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.NPVR);
  }

  override getContentNames(): ContentNames {
    const { currentMedia: media } = this;
    if (!isRecording(media)) return {};
    const contentProgram = media.event ? getProgrammeName(media.event) || media.name : '';
    return { contentTitle: getChannelName(media.event), contentProgram };
  }

  /** Without a position, a recording that still runs would start at its live edge. */
  protected override startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    const { position = 0 } = request.playbackParameters;
    return super.startPlayback({ ...request, playbackParameters: { ...request.playbackParameters, position } });
  }
}
