import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { idOf, recordsOf, textOf } from '../../../core/lenient';
import { mw } from '../../../core/mw';
import type { QueryParams } from '../../../core/url';
import { appendOptionsToUrl, removeTrailingSlash } from '../../../core/url';
import { Device } from '../../../model/account/Device';
import { deviceInfo } from '../../../platform/deviceInfo';
import { getBasicAuthorizationHeader } from '../../core/sso/authorizationHeaders';
import type { PasswordCredentials } from '../../core/sso/credentials';
import { SignInPortalEndpoints } from '../protocol/portalEndpoints';
import { RegistrationMessage } from '../protocol/vocabulary';
import { getPortalDeviceType } from './deviceType';
import type { PellagonLoginInfo } from './loginInfo';
import { sendSignInRequest } from './sendSignInRequest';

const MOST_NAMES = 30;

async function ask(
  name: keyof typeof SignInPortalEndpoints,
  queryParams: QueryParams,
  body?: FormData,
): Promise<Fields> {
  const { SSOURL } = mw.configuration.environment;
  // The password would go to whoever serves the page.
  if (!SSOURL) throw new MWError(MWErrorType.ImproperConfiguration, 'SSOURL is not set');
  const { method, path } = SignInPortalEndpoints[name];
  const url = appendOptionsToUrl(`${removeTrailingSlash(SSOURL)}/${path}`, queryParams);
  return sendSignInRequest(name, url, { method, body, headers: getBasicAuthorizationHeader() });
}

/** Of a set-top box of the operator, which needs no password. */
export async function fetchManagedEndpoint(deviceID: string): Promise<PellagonLoginInfo> {
  const answer = await ask('getManagedEndpoint', { deviceID, deviceType: getPortalDeviceType() });
  return {
    portalAccount: idOf(answer.account),
    portalDeviceId: deviceID,
    qdxUrl: textOf(answer.url),
    qdxUsername: textOf(answer.user),
    qdxPassword: textOf(answer.authseed),
  };
}

/** Fails with `TooManyDevices` and the list of them where the account has no room. Known devices may register again. */
export async function registerDevice(
  deviceID: string,
  { username, password }: Pick<PasswordCredentials, 'username' | 'password'>,
): Promise<PellagonLoginInfo> {
  const form = new FormData();
  form.append('username', username);
  form.append('password', password);
  const device = {
    devModel: deviceInfo.getModel(),
    devOSver: deviceInfo.getSystemVersion(),
    devVendor: deviceInfo.getManufacturer(),
    deviceID,
    deviceType: getPortalDeviceType(),
    mso: mw.configuration.environment.Tenant,
  };
  const answer = await ask('registerCOAM', device, form);
  const message = textOf(answer.message);
  if (message === RegistrationMessage.DeviceLimitReached) {
    throw new MWError(MWErrorType.TooManyDevices, message, undefined, devicesFromJson(answer));
  }
  if (message !== RegistrationMessage.Success) throw new MWError(MWErrorType.SSOUnknownError, message);

  const portalDeviceId = idOf(answer.deviceID);
  if (!answer.friendlyName) await nameDevice(portalDeviceId);
  return {
    portalAccount: idOf(answer.account),
    portalDeviceId,
    qdxUrl: textOf(answer.url),
    qdxUsername: textOf(answer.username),
    qdxPassword: textOf(answer.password),
  };
}

/** By the next number, if another device of the account has the name already. */
async function nameDevice(deviceID: string): Promise<void> {
  for (let number = 1; ; number++) {
    const friendlyName = deviceInfo.getDeviceFriendlyName(number > 1 ? String(number) : undefined);
    try {
      await ask('setFriendlyName', { deviceID, friendlyName });
      return;
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.SSOBadRequest) || number === MOST_NAMES) throw error;
    }
  }
}

/** Of the account to which the given one belongs. */
export async function fetchDevices(deviceID: string): Promise<Device[]> {
  return devicesFromJson(await ask('listCOAM', { deviceID, deviceType: getPortalDeviceType() }));
}

export async function removeDevice({ id }: Device): Promise<void> {
  await ask('removeCOAM', { deviceID: id });
}

/** For the licence server. */
export async function fetchDrmSession(deviceID: string): Promise<string> {
  return textOf((await ask('drmSessionToken', { deviceID })).sessionID);
}

function devicesFromJson({ devices }: Fields): Device[] {
  return recordsOf(devices).map(({ deviceID, friendlyName }) => new Device(idOf(deviceID), textOf(friendlyName)));
}
