import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { isChannel, isEmbeddedTrailer, isEvent, isSingleRecording, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { QdxTvPlaybackType } from '../protocol/vocabulary';

/** Without `encKeyId` it is not protected. */
export interface Stream {
  readonly url: string;
  readonly encKeyId?: string;
}

/** What is to be played, as the back office distinguishes it. */
export interface Subject {
  readonly kind: QdxTvPlaybackType | 'VOD' | 'TRAILER';
  /** Of the channel, the programme or the title. */
  readonly id: string;
  readonly channelId?: string;
  readonly recordingId?: string;
  readonly vendor?: string;
  /** Known already. */
  readonly stream?: Stream;
}

export function describeSubject(media: MediaObject): Subject {
  const { id } = media;
  const { domainProperties, playbackStream: stream = { url: '' } } = media.customProperties ?? {};
  if (isChannel(media)) {
    const kind = domainProperties?.isPLTVAvailable ? QdxTvPlaybackType.PLTV : QdxTvPlaybackType.LIVE;
    return { kind, id, channelId: id, stream };
  }
  if (isEmbeddedTrailer(media)) return { kind: 'TRAILER', id, stream };
  if (isEvent(media)) {
    const kind = media.isNow ? QdxTvPlaybackType.SOTV : QdxTvPlaybackType.CUTV;
    return { kind, id, channelId: media.channelId };
  }
  if (isTitle(media)) return { kind: 'VOD', id, vendor: media.vendor };
  if (isSingleRecording(media)) {
    const { event, channelId } = media;
    return { kind: QdxTvPlaybackType.NDVR, id: event?.id ?? '', recordingId: id, channelId };
  }
  throw new MWError(MWErrorType.NotImplemented, `A session for ${media.getType()}`);
}
