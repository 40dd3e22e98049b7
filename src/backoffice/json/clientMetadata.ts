import { isNotSupportedError } from '../../core/errors';
import { deviceInfo } from '../../platform/deviceInfo';
import { defaultBuildTag, environment } from '../../platform/environment';
import { KnownVarsValues } from '../../platform/KnownVarsValues';
import { platformServices } from '../../platform/platformServices';
import type { ClientMetadata } from './requests/playback';

const clientMetadataName = 'Zorvan';

export async function fetchClientMetadata(): Promise<ClientMetadata> {
  return {
    name: clientMetadataName,
    version: environment.getString(KnownVarsValues.BuildTag, defaultBuildTag),
    os: { name: deviceInfo.getSystemName(), version: deviceInfo.getSystemVersion() },
    device: { type: deviceInfo.deviceType, manufacturer: deviceInfo.getManufacturer(), model: deviceInfo.getModel() },
    supportedDrms: await platformServices.system.getSupportedDRMs().catch(noneIfUnknown),
  };
}

/** A platform that can't name its DRM systems can still play clear streams. */
function noneIfUnknown(error: unknown): string[] {
  if (isNotSupportedError(error)) return [];
  throw error;
}
