import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { serverNowMs } from '../../../core/serverClock';
import { t } from '../../../i18n/i18n';
import { NO_YEAR_OF_BIRTH } from '../../../services/profile/profileProperties';
import { SettingsValidationError } from '../../../ui/frame/settings/settingsErrors';

const PROFILE_NAME_LIMIT = 30;
const MINIMAL_YEAR = 1900;

/** Answers the first rule that the name breaks. A profile may keep its own. */
export function validateProfileName(name = '', ownName?: string): SettingsValidationError | undefined {
  if (!name) return new SettingsValidationError(MWErrorType.ProfileNameEmpty, t('settings.errors.profileNameEmpty'));
  if (name.length > PROFILE_NAME_LIMIT) {
    const message = t('settings.errors.profileNameTooLong', { profileNameLimit: PROFILE_NAME_LIMIT });
    return new SettingsValidationError(MWErrorType.ProfileNameTooLong, message);
  }
  if (name === ownName || !mw.customer.profiles.some((profile) => profile.name === name)) return undefined;
  return new SettingsValidationError(
    MWErrorType.ProfileNameAlreadyExists,
    t('settings.errors.profileNameAlreadyExists'),
  );
}

/** What a profile holds for the text of a field: `NaN` for one that is no number. */
export function readYearOfBirth(text: string): number {
  if (!text) return NO_YEAR_OF_BIRTH;
  return /^\d+$/.test(text) ? Number(text) : Number.NaN;
}

/** Answers the first rule that the year of birth breaks. */
export function validateYearOfBirth(
  year: number | undefined,
  isRequired: boolean,
  currentYear = new Date(serverNowMs()).getFullYear(),
): SettingsValidationError | undefined {
  const refuse = (type: MWErrorType, message: string) => new SettingsValidationError(type, message);
  if (year === undefined || year === NO_YEAR_OF_BIRTH) {
    if (!isRequired) return undefined;
    return refuse(MWErrorType.ProfileYearOfBirthMandatory, t('settings.errors.profileYearOfBirthMandatory'));
  }
  if (Number.isNaN(year)) {
    return refuse(MWErrorType.ProfileYearOfBirthNotANumber, t('settings.errors.profileYearOfBirthNotANumber'));
  }
  if (year < MINIMAL_YEAR) {
    const message = t('settings.errors.profileBirthDateTooOld', { minimalYear: MINIMAL_YEAR });
    return refuse(MWErrorType.ProfileBirthDateTooOld, message);
  }
  if (year <= currentYear) return undefined;
  return refuse(MWErrorType.ProfileBirthDateTooLate, t('settings.errors.profileBirthDateTooLate'));
}
