import type { Fields } from '../../../core/lenient';
import { fieldsOf, numberOf } from '../../../core/lenient';
import type { CustomerData } from '../../../model/account/customer';
import type { PVRQuota } from '../../../model/recordings/recordingTypes';
import { requestTo } from '../../core/http/JsonRequest';
import type { PellagonAdapter } from '../PellagonAdapter';
import { RecordingEndpoints } from '../protocol/portalEndpoints';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';

interface RecordingAccount extends Pick<CustomerData, 'retentionWindow'> {
  readonly pvrQuota: PVRQuota;
}

/** How much can be recorded, and for how long it is kept. */
export async function fetchRecordingAccount({ recordings }: PellagonAdapter): Promise<RecordingAccount> {
  const account = requirePellagonSignIn().getIdentity().id;
  return accountFromJson(await recordings.ask(requestTo(RecordingEndpoints.get_account_info, { account })));
}

/** In minutes and hours. */
function accountFromJson({ ndvr }: Fields): RecordingAccount {
  const { storage, recRetentionHours } = fieldsOf(ndvr);
  const { totalMinutes, usedMinutes } = fieldsOf(storage);
  const available = numberOf(totalMinutes);
  const pvrQuota = { available, remaining: available - numberOf(usedMinutes) };
  return { pvrQuota, retentionWindow: numberOf(recRetentionHours) };
}
