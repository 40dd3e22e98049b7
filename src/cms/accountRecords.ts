import { Log } from '../core/log';
import { readRecord } from '../core/wire';
import type { Avatar } from '../model/account/Avatar';
import type { ConsentDefinition } from '../model/account/customer';
import { ConsentType, isConsentType } from '../model/account/customer';

export function avatarFromJson(json: unknown): Avatar {
  const wire = readRecord(json, 'avatar');
  return { id: wire.id('id'), url: wire.text('url'), isDefault: wire.optionalFlag('isDefault') ?? false };
}

export function consentFromJson(json: unknown): ConsentDefinition {
  const wire = readRecord(json, 'consent');
  return {
    name: wire.text('name'),
    version: wire.id('version'),
    type: toConsentType(wire.optionalText('type') ?? ''),
    title: wire.optionalText('title') ?? '',
    consent: wire.optionalText('consent') ?? '',
    isDefaultChecked: wire.optionalFlag('isDefaultChecked') ?? false,
  };
}

function toConsentType(text: string): ConsentType {
  const type = text.toUpperCase();
  if (isConsentType(type)) return type;
  Log.warn('PagoraManager', `Unknown type of consent "${text}" - it will be treated as mandatory`);
  return ConsentType.Mandatory;
}
