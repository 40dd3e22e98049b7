/*
 * Turns account JSON into avatars and consent definitions. An avatar that lacks an essential field
 * becomes null, while a consent is read field by field, with defaults for its optional parts.
 */
import { fieldsOf, idOf, textOf } from '../core/lenient';
import { Log } from '../core/log';
import { readList, readRecord } from '../core/wire';
import type { Avatar } from '../model/account/Avatar';
import type { ConsentDefinition } from '../model/account/customer';
import { ConsentType, isConsentType } from '../model/account/customer';
import { many } from './parsers';

export function avatarFromJSON(json: unknown): Avatar | null {
  const fields = fieldsOf(json);
  const [id, url] = [idOf(fields.id || ''), textOf(fields.url)];
  // Only a literal `true` marks a default avatar: "true" or 1 gives false.
  return id && url ? { id, url, isDefault: fields.isDefault === true } : null;
}

export function avatarsFromJSONArray(json: unknown): Avatar[] {
  return many(avatarFromJSON)(readList(json, 'avatars'));
}

export function consentFromJson(json: unknown): ConsentDefinition {
  const wire = readRecord(json, 'consent');
  // The raw fields come first, so that the checked values below replace them and unknown fields
  // still get through.
  return {
    ...wire.fields,
    name: wire.text('name'),
    version: wire.id('version'),
    type: toConsentType(wire.optionalText('type') ?? ''),
    title: wire.optionalText('title') ?? '',
    consent: wire.optionalText('consent') ?? '',
    shortDescription: wire.optionalText('shortDescription'),
    isDefaultChecked: wire.optionalFlag('isDefaultChecked') ?? false,
  };
}

/**
 * Case doesn't matter, as the text is put in upper case before the check. An unknown type falls
 * back to the strict side, so the consent isn't taken for an optional one.
 */
function toConsentType(text: string): ConsentType {
  const type = text.toUpperCase();
  if (isConsentType(type)) return type;
  Log.warn('PagoraManager', `Unknown type of consent "${text}" - it will be treated as mandatory`);
  return ConsentType.Mandatory;
}
