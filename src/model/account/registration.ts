/** The fields of the account by their codes. Which there are, the operator's registration form decides. */
export type AccountData = Readonly<Record<string, string | number | undefined>>;

export enum RegistrationStepAction {
  CreateAccount = 'create-account',
  ExternalCreateAccount = 'external-create-account',
  UpdateAccount = 'update-account',
  SelectPackage = 'select-package',
}

export interface RegistrationField {
  readonly code: string;
  readonly group: 'main' | 'address' | 'attributes';
  readonly type: 'string' | 'integer' | 'number' | 'password';
  readonly required: boolean;
  readonly validation?: { readonly max?: number };
  /** The translation key of its title. */
  readonly tmId: string;
}

export type RegistrationStep =
  | {
      readonly action: RegistrationStepAction.CreateAccount | RegistrationStepAction.UpdateAccount;
      readonly subSteps: readonly { readonly id: string; readonly fields: readonly RegistrationField[] }[];
    }
  | {
      readonly action: RegistrationStepAction.ExternalCreateAccount;
      readonly externalRegistration: {
        readonly url: { readonly default: string; readonly [platform: string]: string };
      };
    }
  | { readonly action: RegistrationStepAction.SelectPackage };

export interface RegistrationConfiguration {
  readonly steps: readonly RegistrationStep[];
  readonly autoActivationEnabled: boolean;
  readonly emailAsUsername: boolean;
}
