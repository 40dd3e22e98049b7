import { notSupported } from '../../../core/errors';
import type {
  RegistrationConfiguration,
  RegistrationStep,
  RegistrationSubStep,
} from '../../../model/account/registration';
import { RegistrationStepAction } from '../../../model/account/registration';

const { CreateAccount, UpdateAccount, ExternalCreateAccount, SelectPackage } = RegistrationStepAction;

export interface RegistrationStage {
  readonly action: typeof CreateAccount | typeof UpdateAccount;
  readonly subSteps: readonly RegistrationSubStep[];
}

export interface RegistrationFormConfiguration {
  readonly stages: readonly RegistrationStage[];
  readonly emailAsUsername: boolean;
  readonly autoActivationEnabled: boolean;
  /** The operator's own page creates the account. */
  readonly externalRegistrationUrl?: string;
}

/** Throws `NotSupported` before anything is typed into a form that could not be finished. */
export function createRegistrationFormConfiguration(
  { steps, emailAsUsername, autoActivationEnabled }: RegistrationConfiguration,
  platform: string,
): RegistrationFormConfiguration {
  if (steps.some(({ action }) => action === SelectPackage)) throw notSupported('Choosing a package');
  const stages = steps.filter((step) => 'subSteps' in step);
  const externalRegistrationUrl = steps[0] && getExternalRegistrationUrl(steps[0], platform);
  return { stages, emailAsUsername, autoActivationEnabled, externalRegistrationUrl };
}

function getExternalRegistrationUrl(step: RegistrationStep, platform: string): string | undefined {
  if (step.action !== ExternalCreateAccount) return undefined;
  const { url } = step.externalRegistration;
  return url[platform] || url.default;
}
