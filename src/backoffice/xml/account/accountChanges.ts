import { MWErrorType } from '../../../core/errorTypes';
import type { Device } from '../../../model/account/Device';
import { adapterContext } from '../../core/AdapterContext';
import { BOEvent } from '../../core/backOfficeEvents';
import { unlessDone } from '../../core/unlessDone';
import type { QuorinAdapter } from '../QuorinAdapter';
import { unregisterDevices as askToUnregister, updateConsent } from '../queries/accountChanges';
import { refusedUnregistration } from '../transport/refusals';

export async function unregisterDevices(adapter: QuorinAdapter, devices: readonly Device[]): Promise<void> {
  const ids = devices.map(({ id }) => id);
  const look = async () => !(await adapter.getDevices()).some(({ id }) => ids.includes(id));
  await adapter.requester.ask(askToUnregister(ids), refusedUnregistration).catch((error) => unlessDone(error, look));
  if (ids.some((id) => id === adapterContext.viewer.deviceId)) adapter.notify(BOEvent.DeviceUnregistered);
}

export async function setConsent(
  { requester, customer }: QuorinAdapter,
  name: string,
  version: string,
  isAccepted: boolean,
  customerId = customer?.id,
): Promise<void> {
  await requester.ask(updateConsent(name, version, isAccepted, customerId), () => MWErrorType.CustomerUpdateFailure);
}
