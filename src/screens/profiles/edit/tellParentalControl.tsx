import { t } from '../../../i18n/i18n';
import type { Profile } from '../../../services/profile/Profile';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { guardAdults } from '../parental/guardAdults';

/** Says what holds from now on. `locked` is the profile that has just got its locks, if it is there already. */
export async function tellParentalControl(isOn: boolean, locked?: Profile): Promise<void> {
  await explain(isOn ? 'parentalControlActivated' : 'parentalControlDeactivated');
  if (isOn) await guardAdults(locked);
}

export const tellMissingYear = (): Promise<void> => explain('noDate');

function explain(about: 'noDate' | 'parentalControlActivated' | 'parentalControlDeactivated'): Promise<void> {
  return askInDialog<void>((answer) => (
    <InfoPopup
      visible
      title={t(`settings.${about}.title`)}
      message={t(`settings.${about}.message`)}
      onClose={() => answer()}
    />
  ));
}
