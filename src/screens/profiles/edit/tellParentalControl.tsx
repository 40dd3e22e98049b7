import { t } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import type { Profile } from '../../../services/profile/Profile';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { guardAdults } from '../parental/guardAdults';

/** Says what holds from now on. `locked` is the profile that has just got its locks, if it is there already. */
export async function tellParentalControl(isOn: boolean, isLimited: boolean, locked?: Profile): Promise<void> {
  if (!isOn) return explain('settings.parentalControlDeactivated.title', 'settings.parentalControlDeactivated.message');
  const message = isLimited ? 'message' : 'withoutLimit';
  await explain('settings.parentalControlActivated.title', `settings.parentalControlActivated.${message}`);
  await guardAdults(locked);
}

export const tellMissingYear = (): Promise<void> => explain('settings.noDate.title', 'settings.noDate.message');

/** Nobody could open anything once no adult were left. */
export const tellLastAdult = (): Promise<void> => explain('settings.lastAdult.title', 'settings.lastAdult.message');

function explain(title: TextKey, message: TextKey): Promise<void> {
  return askInDialog<void>((answer) => (
    <InfoPopup visible title={t(title)} message={t(message)} onClose={() => answer()} />
  ));
}
