import { useCallback, useSyncExternalStore } from 'react';
import { doNothing } from '../../../core/stableDefaults';
import { useTranslation } from '../../../i18n/useTranslation';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import type { ProfileChoice } from './profileChoices';
import { getProfileSwitcherLabel, isProfileDataType } from './profileChoices';

/** Follows a profile that gets another name. */
export function useLabelOf(choice: ProfileChoice): string {
  const { t } = useTranslation();
  const subscribe = useCallback(
    (onChange: () => void) =>
      isProfileDataType(choice) ? choice.on(ProfileEvent.PropertiesChange, onChange) : doNothing,
    [choice],
  );
  return useSyncExternalStore(subscribe, () => getProfileSwitcherLabel(t, choice));
}
