/*
 * Builds the XML body of a sign-in request. The type of the proof decides both the root element
 * and what the `user` part holds: name and password, or the persist cookie alone. The `device`
 * part joins what the platform tells about the device with the ids that the server gave it
 * earlier, if there are any.
 */
import { deviceInfo } from '../../../../platform/deviceInfo';
import type { XmlContent } from '../../../../platform/xmlDocuments';
import { appendChild, createElement, getXmlDoc, serializeXmlDoc } from '../../../../platform/xmlDocuments';
import type { DeviceAccount } from './loginInfo';
import { BrelkaRequestType } from './vocabulary';

/** How the user proves who they are. */
export type LoginProof =
  | { readonly type: BrelkaRequestType.AuthenticateUserDeviceRequest; readonly password: string }
  | { readonly type: BrelkaRequestType.LoginPersistUserDeviceRequest; readonly persistCookie: string };

export function generateLoginRequestXml(username: string, proof: LoginProof, account?: DeviceAccount): string {
  // Only the enum value is written into markup as a string. Names, passwords and cookies are added
  // through createElement.
  const document = getXmlDoc(`<${proof.type} version="4.7"/>`);
  const element = (name: string, ...content: XmlContent[]) => createElement(document, name, content);
  // Gives undefined, not an empty element, for a text that is missing or empty.
  const ifKnown = (name: string, text: string | undefined) => (text ? element(name, text) : undefined);

  const user =
    proof.type === BrelkaRequestType.AuthenticateUserDeviceRequest
      ? [element('cred_type', '1'), element('user', element('u', username), element('p', proof.password))]
      : element('user', element('persist_cookie', proof.persistCookie));
  // On a user's first sign-in here there is no account, so `public_id` and `app_id` are both
  // undefined.
  const device = element(
    'device',
    element('info', generateDeviceInfo()),
    ifKnown('public_id', account?.deviceId),
    ifKnown('app_id', account?.appId),
    ifKnown('dev_pubid', deviceInfo.getSerialNumber()),
  );
  appendChild(document.documentElement, element('request', user, device));
  return serializeXmlDoc(document);
}

/**
 * Joins name and value pairs with bars, for example
 * `manufacturer:A|model:B|os:C|os_version:9|tabletscreen:false`.
 */
function generateDeviceInfo(): string {
  return [
    `manufacturer:${deviceInfo.getManufacturer()}`,
    `model:${deviceInfo.getModel()}`,
    `os:${deviceInfo.getSystemName()}`,
    `os_version:${deviceInfo.getSystemVersion()}`,
    `tabletscreen:${deviceInfo.isTablet()}`,
  ].join('|');
}
