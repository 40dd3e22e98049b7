import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { SettingsValidationError } from '../../../ui/frame/settingsErrors';
import type { WizardConfirmation, WizardStep } from '../../../ui/frame/wizard/WizardStep';
import type { NewProfileConfig } from './newProfileConfig';

/** Answers the confirmation of the step that creates the profile. */
export function createCreation(config: NewProfileConfig, pin: string): WizardStep['onConfirm'] {
  return async (): Promise<WizardConfirmation> => {
    try {
      const { error } = await mw.customer.addProfile(config, pin);
      return { ok: !error, error, moveForward: true };
    } catch (error) {
      // The viewer can do something about it, and its text says what.
      const isFull = isErrorOfType(error, MWErrorType.TooManyProfiles);
      return { ok: false, error: isFull ? new SettingsValidationError(error.type, error.message) : error };
    }
  };
}
