import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { isForbidden, retype } from '../../core/retype';
import { DownloadLimitCode } from '../protocol/errorCodes';

const LIMITS = new Map<number, MWErrorType>([
  [DownloadLimitCode.DownloadDevicesLimit, MWErrorType.DownloadDevicesLimit],
  [DownloadLimitCode.DownloadDeviceAndProviderLimit, MWErrorType.DownloadDeviceAndProviderLimit],
  [DownloadLimitCode.DownloadDeviceLimit, MWErrorType.DownloadDeviceLimit],
  [DownloadLimitCode.DownloadTitleLimit, MWErrorType.DownloadTitleLimit],
]);

export function handleStartDownloadError(error: unknown): never {
  const limit = isForbidden(error) ? LIMITS.get(Number(error.extra)) : undefined;
  throw retype(error, limit ?? MWError.fromUnknown(error).type);
}
