import { Vrx8Adapter } from '../../src/backoffice/json/Vrx8Adapter';
import { mw } from '../../src/core/mw';
import { Device } from '../../src/model/account/Device';
import { AuthenticationType } from '../../src/platform/appConfig';
import { bindFakeAdapterContext } from '../../src/testing/fakeAdapterContext';
import { bindFakeAdapters } from '../../src/testing/fakeAdapters';
import { bindFakeModelContext } from '../../src/testing/fakeModelContext';
import { passwordCredentials } from '../../src/testing/scriptedSignIn';
import type { Account } from '../accounts';
import type { OperatorOptions } from '../startOperator';
import { deviceAtOperator } from './deviceAtOperator';

type Credentials = Pick<Account, 'username' | 'password'>;

/** The real JSON adapter and sign-in at an operator of the test's own, without the services above them. */
export async function adapterAtOperator(options?: OperatorOptions) {
  const { operator, log, start } = await deviceAtOperator(AuthenticationType.CredentialsOnly, options);
  bindFakeModelContext();
  bindFakeAdapterContext({ viewer: { profileId: undefined, mainProfileId: undefined } });
  const adapter = new Vrx8Adapter();
  const sso = await start();
  bindFakeAdapters(adapter, sso);

  /** Ends as a start does: with the device "tv" registered, and the main profile as the current one. */
  async function signIn({ username, password }: Credentials) {
    await sso.login(passwordCredentials(username, password));
    await adapter.setParameters();
    const { mainProfile } = await adapter.getCustomer();
    if (!mainProfile) throw new Error('The account has no main profile');
    const device = new Device('tv', 'Living room');
    await adapter.registerDevice(device);
    const customer = { mainProfile, currentProfile: mainProfile, getCurrentProfile: () => mainProfile };
    Object.assign(mw, { customer: { ...customer, currentDevice: device } });
    const { id } = mainProfile;
    bindFakeAdapterContext({ viewer: { profileId: id, mainProfileId: id, deviceId: device.id } });
    return { profile: mainProfile, device };
  }

  return { adapter, control: operator.control, url: operator.url, log, signIn };
}

export async function signedInAtOperator(account: Credentials, options?: OperatorOptions) {
  const stage = await adapterAtOperator(options);
  return { ...stage, ...(await stage.signIn(account)) };
}
