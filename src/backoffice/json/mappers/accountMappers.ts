/*
 * Turns account responses into model objects: a customer's devices and consents. Both mappers
 * begin with the checked readers of core/wire, which are told the name of what they read, and then
 * take the optional values with the lenient helpers.
 */
import { dateOf, fieldsOf, idOf, textOf } from '../../../core/lenient';
import { isRecord, readEach, readRecord } from '../../../core/wire';
import type { ConsentInfo } from '../../../model/account/customer';
import { Device } from '../../../model/account/Device';
import { ConsentState } from '../../core/wire/vocabulary';

export function devicesFromJson(json: unknown): Device[] {
  // A lone record is wrapped into a list of one, and null or undefined becomes an empty list;
  // anything else goes to readEach as it came.
  return readEach(isRecord(json) ? [json] : (json ?? []), 'devices', deviceFromJson);
}

function deviceFromJson(json: unknown): Device {
  const wire = readRecord(json, 'device');
  const { name, externalNotificationSystemDeviceId: pushToken } = wire.fields;
  const id = wire.id('uid');
  // The one uid fills both the first and the fourth argument, and an empty push token becomes
  // undefined.
  return new Device(id, textOf(name), true, id, textOf(pushToken) || undefined);
}

export function consentsFromJson(json: unknown): ConsentInfo[] {
  return Object.entries(readRecord(json, 'consents').fields).map(([name, entry]) => {
    const { version, status, date } = fieldsOf(entry);
    // Only the exact ACCEPT value counts as consent, so a missing or unfamiliar status reads as
    // not accepted.
    return { name, version: idOf(version), accepted: status === ConsentState.ACCEPT, timestamp: dateOf(date) };
  });
}
