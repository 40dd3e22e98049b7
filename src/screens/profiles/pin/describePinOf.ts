import type { Translate } from '../../../i18n/i18n';
import type { Profile } from '../../../services/profile/Profile';

/** Asks for the PIN of a profile that isn't watching. */
export function describePinOf(t: Translate, { name, isMain }: Profile): string {
  return t('unlock.enterProfilePin', { profile: name }) + (isMain ? t('common.masterProfileSuffix') : '');
}
