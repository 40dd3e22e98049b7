import { readRecord } from '../../../core/wire';

export const LOGIN_INFO_KEY = 'PellagonSSOAdapter-LoginInfo';

/** With what the portal lets a device sign in to the command service. */
export interface PellagonLoginInfo {
  readonly portalAccount: string;
  readonly portalDeviceId: string;
  readonly qdxUrl: string;
  readonly qdxUsername: string;
  /** Of a set-top box of the operator: the seed of its proof. */
  readonly qdxPassword: string;
}

export function loginInfoFromJson(json: unknown): PellagonLoginInfo {
  const wire = readRecord(json, 'loginInfo');
  return {
    portalAccount: wire.text('portalAccount'),
    portalDeviceId: wire.text('portalDeviceId'),
    qdxUrl: wire.text('qdxUrl'),
    qdxUsername: wire.text('qdxUsername'),
    qdxPassword: wire.text('qdxPassword'),
  };
}
