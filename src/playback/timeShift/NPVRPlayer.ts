import { isRecording } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import { BookmarkedPlayer } from '../onDemand/BookmarkedPlayer';
import type { StartPlaybackRequest } from '../playbackRecords';
import { getChannelName, getProgrammeName } from './programmeNames';

/** Plays a network recording. */
export class NPVRPlayer extends BookmarkedPlayer {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.NPVR);
  }

  /** Without a position, a recording that still runs would start at its live edge. */
  protected override startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    const { position = 0 } = request.playbackParameters;
    return super.startPlayback({ ...request, playbackParameters: { ...request.playbackParameters, position } });
  }

  protected override getYouboraContentTitle(): string | undefined {
    const media = this.currentMedia;
    return isRecording(media) ? getChannelName(media.event) : super.getYouboraContentTitle();
  }

  protected override getYouboraContentProgram(): string | undefined {
    const media = this.currentMedia;
    if (!isRecording(media)) return super.getYouboraContentProgram();
    return media.event ? getProgrammeName(media.event) || media.name : '';
  }
}
