import type { Fields } from '../../../core/lenient';
import { dateOf, idOf, textOf } from '../../../core/lenient';
import type { ConsentInfo, CustomerData } from '../../../model/account/customer';
import { ConsentState } from '../../../model/account/customer';
import { Device } from '../../../model/account/Device';
import type { PVRQuota } from '../../../model/recordings/recordingTypes';
import { AliasType } from '../protocol/vocabulary';
import { itemsOf } from './itemsOf';
import { namedPropertiesOf } from './properties';
import { amountOf, flagOf, recordInJson } from './values';

/** Without its profiles, which are asked for apart. */
export function customerFromJson(json: Fields): CustomerData {
  const { StylingName, AcceptedEULAVersion } = namedPropertiesOf(json);
  // The others name the account elsewhere, and only the first is the one that this back office goes by.
  const [alias] = itemsOf(json, 'Aliases', 'Alias');
  return {
    id: idOf(json.id),
    regionId: idOf(json.SimSubRegionId) || undefined,
    externalId: alias?.type === AliasType.IngestId ? textOf(alias.Value) : undefined,
    defaultProfileId: idOf(itemsOf(json, 'DefaultProfiles', 'Profile')[0]?.id) || undefined,
    pvrQuota: quotaFromJson(json),
    stylingName: StylingName,
    acceptedEULAVersion: AcceptedEULAVersion,
    consentsInfo: consentsFromJson(json),
    customData: recordInJson('CustomData', textOf(json.CustomData)),
  };
}

export function quotaFromJson({ NpvrQuota, NpvrQuotaRemaining }: Fields): PVRQuota {
  return { available: amountOf(NpvrQuota) ?? 0, remaining: amountOf(NpvrQuotaRemaining) ?? 0 };
}

export function consentsFromJson(json: Fields): ConsentInfo[] {
  return itemsOf(json, 'Consents', 'Consent').map(({ type, version, date, Value }) => ({
    name: textOf(type),
    version: idOf(version),
    accepted: Value === ConsentState.ACCEPT,
    timestamp: dateOf(date),
  }));
}

export function devicesFromJson(json: Fields): Device[] {
  return itemsOf(json, 'Cpes', 'Cpe').map(
    ({ id, Name, CustomerManaged }) => new Device(idOf(id), textOf(Name), flagOf(CustomerManaged) ?? true),
  );
}
