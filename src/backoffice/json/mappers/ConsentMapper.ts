/*
 * Turns a JSON object keyed by consent name into a list of ConsentInfo; a single entry can be read
 * too when its name is given.
 */
import { dateOf, fieldsOf, idOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import type { ConsentInfo } from '../../../model/account/customer';
import { ConsentState } from '../../../model/account/customer';

export function consentFromJson(name: string, json: unknown): ConsentInfo {
  const { version, status, date } = fieldsOf(json);
  // Any status other than ACCEPT, a missing one included, counts as not accepted.
  return { name, version: idOf(version), accepted: status === ConsentState.ACCEPT, timestamp: dateOf(date) };
}

export function consentsFromJson(json: unknown): ConsentInfo[] {
  return Object.entries(readRecord(json, 'consents').fields).map(([name, entry]) => consentFromJson(name, entry));
}
