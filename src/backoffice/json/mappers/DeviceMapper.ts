/*
 * Reads devices from a list or from a single record, and skips entries that are null.
 */
import { textOf } from '../../../core/lenient';
import { isRecord, readEach, readRecord } from '../../../core/wire';
import { Device } from '../../../model/account/Device';

function deviceFromJson(json: unknown): Device | undefined {
  if (json == null) return undefined;
  const wire = readRecord(json, 'device');
  const { name, externalNotificationSystemDeviceId: pushToken } = wire.fields;
  const id = wire.id('uid');
  return new Device(id, textOf(name), true, id, textOf(pushToken) || undefined);
}

export function devicesFromJson(json: unknown): Device[] {
  // A lone record is wrapped into a list of one, and null or undefined counts as an empty list.
  return readEach(isRecord(json) ? [json] : (json ?? []), 'devices', deviceFromJson);
}
