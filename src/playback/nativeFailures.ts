import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import type { ErrorReport } from '../platform/nativePlayer';
import { PlaybackFailure } from '../platform/nativePlayer';
import { platformServices } from '../platform/platformServices';

export function unwrapFailure(failure: unknown): never {
  throw failure instanceof PlaybackFailure ? failure.userInfo : failure;
}

export function errorFromReport({ error, message, extra }: ErrorReport): MWError {
  const type = Number(error) in MWErrorType ? Number(error) : MWErrorType.NativePlayerUnknownError;
  return new MWError(type, message, undefined, extra);
}

/** Without a network a stream fails in many ways, and none of them is the cause. */
export async function blameNetworkIfOffline(error: MWError): Promise<MWError> {
  const state = await platformServices.network.fetch().catch(() => undefined);
  if (!state || (state.isConnected && state.isInternetReachable !== false)) return error;
  return new MWError(MWErrorType.NetworkNoConnection, `Base error: message=${error.message}, type=${error.type}`);
}
