import { MWError } from './errors';
import { MWErrorType } from './errorTypes';

/** Thrown as they are. They are shared, so none may be given an underlying error. */
export const Errors = {
  PlayerNotSupportedSource: new MWError(MWErrorType.PlayerNotSupportedSource, 'The player does not know this source'),
  PlayerNotStarted: new MWError(MWErrorType.PlayerNotStarted, 'The player is not started'),
  PlayerSourceMissing: new MWError(MWErrorType.PlayerSourceMissing, 'The player has no source'),
  PlaybackSessionMissing: new MWError(MWErrorType.PlaybackSessionMissing, 'There is no playback session'),
  PlaybackSessionNoAsset: new MWError(MWErrorType.PlaybackSessionNoAsset, 'The playback session has no asset'),
  PlaybackSourceMissing: new MWError(MWErrorType.PlaybackSourceMissing, 'There is no source to play'),
  PlaybackSourceError: new MWError(MWErrorType.PlaybackSourceError, 'The source cannot be played'),
  NativePlayerNoSignal: new MWError(MWErrorType.NativePlayerNoDVBSignal, 'There is no signal'),
  MainProfileNotFound: new MWError(MWErrorType.MainProfileNotFound, 'The account has no main profile'),
  BpkNoUrl: new MWError(MWErrorType.BPKNoUrl, 'The delivery network named no address'),
} as const;
