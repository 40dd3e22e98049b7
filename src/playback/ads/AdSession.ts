import type { ContentType } from '../../model/media/mediaTypes';
import type { PlaybackParametersProvider } from '../playbackRecords';
import type { AdSessionInfo } from './AdSessionInfo';

/** Of one playback into whose stream an ad server stitches advertisements. */
export interface AdSession {
  readonly id: string;
  /** The address to play: that of the stream, with the id. */
  readonly url: string;
  readonly contentType: ContentType;
  readonly mediaId: string;
  readonly playbackParametersProvider: PlaybackParametersProvider;
  readonly info: AdSessionInfo;
  isReportingRequired(): boolean;
  /** The id stays good for a full time-out from now. */
  terminate(): void;
}
