import { compactMap } from '../../../core/lists';
import type {
  RegistrationConfiguration,
  RegistrationStep,
  RegistrationSubStep,
} from '../../../model/account/registration';
import { RegistrationStepAction } from '../../../model/account/registration';

const { CreateAccount, UpdateAccount, ExternalCreateAccount, SelectPackage } = RegistrationStepAction;

export interface RegistrationStage {
  readonly action: typeof CreateAccount | typeof UpdateAccount | typeof SelectPackage;
  /** None where a package is chosen. */
  readonly subSteps: readonly RegistrationSubStep[];
}

export interface RegistrationFormConfiguration {
  readonly stages: readonly RegistrationStage[];
  readonly emailAsUsername: boolean;
  readonly autoActivationEnabled: boolean;
  /** The operator's own page creates the account. */
  readonly externalRegistrationUrl?: string;
}

export function createRegistrationFormConfiguration(
  { steps, emailAsUsername, autoActivationEnabled }: RegistrationConfiguration,
  platform: string,
): RegistrationFormConfiguration {
  const stages = compactMap(steps, (step): RegistrationStage | undefined => {
    if ('subSteps' in step) return step;
    return step.action === SelectPackage ? { action: SelectPackage, subSteps: [] } : undefined;
  });
  const externalRegistrationUrl = steps[0] && getExternalRegistrationUrl(steps[0], platform);
  return { stages, emailAsUsername, autoActivationEnabled, externalRegistrationUrl };
}

function getExternalRegistrationUrl(step: RegistrationStep, platform: string): string | undefined {
  if (step.action !== ExternalCreateAccount) return undefined;
  const { url } = step.externalRegistration;
  return url[platform] || url.default;
}
