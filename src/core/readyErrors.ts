import { MWError } from './errors';
import { MWErrorType } from './errorTypes';

const made = new Map<MWErrorType, MWError>();

function make(type: MWErrorType, message: string): MWError {
  const error = made.get(type) ?? new MWError(type, message);
  made.set(type, error);
  return error;
}

/**
 * Thrown as they are. They are shared, so none may be given an underlying error. Each is made at its first use: an error
 * that a script makes while it loads has the engine read that script again wherever developer tools are attached.
 */
export const Errors = {
  get PlayerNotSupportedSource() {
    return make(MWErrorType.PlayerNotSupportedSource, 'The player does not know this source');
  },
  get PlayerNotStarted() {
    return make(MWErrorType.PlayerNotStarted, 'The player is not started');
  },
  get PlayerSourceMissing() {
    return make(MWErrorType.PlayerSourceMissing, 'The player has no source');
  },
  get PlaybackSessionMissing() {
    return make(MWErrorType.PlaybackSessionMissing, 'There is no playback session');
  },
  get PlaybackSessionNoAsset() {
    return make(MWErrorType.PlaybackSessionNoAsset, 'The playback session has no asset');
  },
  get PlaybackSourceMissing() {
    return make(MWErrorType.PlaybackSourceMissing, 'There is no source to play');
  },
  get PlaybackSourceError() {
    return make(MWErrorType.PlaybackSourceError, 'The source cannot be played');
  },
  get NativePlayerNoSignal() {
    return make(MWErrorType.NativePlayerNoDVBSignal, 'There is no signal');
  },
  get BpkNoUrl() {
    return make(MWErrorType.BPKNoUrl, 'The delivery network named no address');
  },
};
