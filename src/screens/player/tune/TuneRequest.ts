import type { MediaObject } from '../../../model/media/MediaObject';
import type { PlayerViews } from '../../../playback/PlayerViews';
import type { StartParameters } from '../../../playback/playbackRecords';

export enum TuneRequestState {
  Accepted = 'Accepted',
  /** Also of one that has failed. */
  Completed = 'Completed',
  /** The same is being done already. */
  Rejected = 'Rejected',
  UnavailableByPolicy = 'UnavailableByPolicy',
}

export interface TuneRequestParameters {
  readonly parameters?: StartParameters;
  /** What is playing begins anew. */
  readonly restart?: boolean;
  /** It is started again even if it is playing. */
  readonly retune?: boolean;
}

/** The error is that of a start, a restart or a change that has failed, or a `CancelResponse` for one given up. */
export type TuneCallback = (state: TuneRequestState, request: TuneRequest, error?: unknown) => void;

export interface TuneRequest {
  readonly media: MediaObject;
  /** Its picture may go to another one meanwhile. */
  playerView: PlayerViews;
  readonly parameters: TuneRequestParameters;
  readonly callback: TuneCallback;
}

export function isTuneRequestEqual(one: TuneRequest, other: TuneRequest): boolean {
  return (
    one.media.equals(other.media) &&
    one.playerView === other.playerView &&
    one.parameters.restart === other.parameters.restart &&
    one.parameters.retune === other.parameters.retune &&
    isPlaybackParametersEqual(one.parameters.parameters, other.parameters.parameters)
  );
}

/** What else they may hold changes nothing that is played. */
function isPlaybackParametersEqual(one?: StartParameters, other?: StartParameters): boolean {
  if (!one || !other) return one === other;
  return one.playRate === other.playRate && one.position === other.position && one.skip === other.skip;
}
