import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { isLocalLogSharingServerSupported } from '../../platform/capabilities';
import { deviceInfo } from '../../platform/deviceInfo';
import { getLogPaths } from '../../platform/logSharing';
import { platformServices } from '../../platform/platformServices';

const PORT = 32500;
const ROUTE = '/logs';

/** Answers its address. Anybody on the local network can read from it, so whoever starts it must stop it again. */
export async function startLogSharingServer(): Promise<string> {
  const { logsShare } = platformServices;
  if (!isLocalLogSharingServerSupported || !logsShare) {
    throw new MWError(MWErrorType.NotSupported, 'Log sharing server is not supported on this device');
  }
  const { ipv4Address, ipv6Address } = await logsShare.start(await getLogPaths(), PORT, ROUTE);
  try {
    return `${ipv4Address || ipv6Address || (await deviceInfo.getIpAddress())}:${PORT}${ROUTE}`;
  } catch (error) {
    // The caller takes a failure to mean that nothing runs.
    await logsShare.stop();
    throw error;
  }
}

export async function stopLogSharingServer(): Promise<void> {
  if (isLocalLogSharingServerSupported) await platformServices.logsShare?.stop();
}
