/*
 * Puts a back office adapter and its sign-in on a fake device and connects them to a running
 * operator. The exported functions differ in the adapter and in the operator's back office, and
 * share one stage. That stage is bound without a profile; its `signIn` then logs in, registers the
 * device and binds the contexts again with the ids it has learnt. The variants that sign in return
 * the stage together with what signing in gave.
 */
import type { BackOfficeAdapter } from '../../src/backoffice/core/BackOfficeAdapter';
import { Vrx8Adapter } from '../../src/backoffice/json/Vrx8Adapter';
import { PellagonAdapter } from '../../src/backoffice/pellagon/PellagonAdapter';
import { QuorinAdapter } from '../../src/backoffice/xml/QuorinAdapter';
import { mw } from '../../src/core/mw';
import { Device } from '../../src/model/account/Device';
import { AuthenticationType } from '../../src/platform/appConfig';
import { DeviceManager } from '../../src/platform/DeviceManager';
import { bindFakeAdapterContext } from '../../src/testing/fakeAdapterContext';
import { bindFakeAdapters } from '../../src/testing/fakeAdapters';
import { bindFakeModelContext } from '../../src/testing/fakeModelContext';
import { passwordCredentials } from '../../src/testing/scriptedSignIn';
import type { Account } from '../accounts';
import type { OperatorOptions } from '../startOperator';
import { deviceAtOperator } from './deviceAtOperator';

/**
 * Narrower than an account, so that a test can also pass a name and password that no demo account
 * has.
 */
type Credentials = Pick<Account, 'username' | 'password'>;

/** The real adapter and sign-in at an operator of the test's own, without the services above them. */
async function openStage<Adapter extends BackOfficeAdapter>(createAdapter: () => Adapter, options?: OperatorOptions) {
  const { operator, log, start } = await deviceAtOperator(AuthenticationType.CredentialsOnly, options);
  bindFakeModelContext();
  // Nobody is signed in yet, so the ids are explicitly undefined until `signIn` binds them.
  bindFakeAdapterContext({ viewer: { profileId: undefined, mainProfileId: undefined } });
  const adapter = createAdapter();
  const sso = await start();
  bindFakeAdapters(adapter, sso);

  /** Ends as a start does: with the device "tv" registered, and the main profile as the current one. */
  async function signIn({ username, password }: Credentials) {
    await sso.login(passwordCredentials(username, password));
    await adapter.setParameters();
    const { mainProfile } = await adapter.getCustomer();
    if (!mainProfile) throw new Error('The account has no main profile');
    const device = new Device('tv', 'Living room');
    // Set before the registration, so that the device manager and the registered device already
    // agree on the id "tv".
    DeviceManager.getInstance().setId(device.id);
    await adapter.registerDevice(device);
    // A plain object in place of the customer service. Its current profile is fixed to the main
    // one.
    const customer = { mainProfile, currentProfile: mainProfile, getCurrentProfile: () => mainProfile };
    Object.assign(mw, { customer: { ...customer, currentDevice: device } });
    const { id } = mainProfile;
    // Only now are the ids known: the profile's comes from `getCustomer`, which needs the login
    // above.
    bindFakeAdapterContext({ viewer: { profileId: id, mainProfileId: id, deviceId: device.id } });
    return { profile: mainProfile, device };
  }

  return { adapter, control: operator.control, url: operator.url, log, start, signIn };
}

/** With the JSON adapter. */
export function adapterAtOperator(options?: OperatorOptions) {
  return openStage(() => new Vrx8Adapter(), options);
}

export async function signedInAtOperator(account: Credentials, options?: OperatorOptions) {
  const stage = await adapterAtOperator(options);
  // `signIn` stays in the result beside `profile` and `device`, so a test can sign in once more on
  // the same stage.
  return { ...stage, ...(await stage.signIn(account)) };
}

/** With Pellagon's adapter. */
export function adapterAtPellagonOperator(options?: OperatorOptions) {
  // The options come last, so a `backOffice` of the caller's would win over this one.
  return openStage(() => new PellagonAdapter(), { backOffice: 'Pellagon', ...options });
}

export async function signedInAtPellagonOperator(account: Credentials, options?: OperatorOptions) {
  const stage = await adapterAtPellagonOperator(options);
  return { ...stage, ...(await stage.signIn(account)) };
}

interface XmlOperatorOptions extends OperatorOptions {
  /** What this one doesn't offer, such as "Title.Ratings". */
  readonly lacks?: readonly string[];
}

/** The same with the adapter of the XML back office, which asks by the line-up. */
export async function signedInAtXmlOperator(account: Credentials, { lacks = [], ...options }: XmlOperatorOptions = {}) {
  const stage = await openStage(() => new QuorinAdapter(), { backOffice: 'Vrx7', ...options });
  // Withdrawn before the sign-in, so that the login and the requests after it already meet an
  // operator without them. By default the list is empty and nothing is named.
  await stage.control.withdrawCapabilities(...lacks);
  const { profile, device } = await stage.signIn(account);
  const viewer = { profileId: profile.id, mainProfileId: profile.id, deviceId: device.id };
  // Fetched through the adapter itself, so the context with the line-up can't be bound before
  // this. The viewer has the same three ids that `signIn` bound and is given again along with the
  // channels.
  const channels = await stage.adapter.getChannels();
  bindFakeAdapterContext({ viewer, channels });
  return { ...stage, profile, device, channels };
}
