/**
 * The fields of the account by their codes; a group other than the main one is a record of its own. Which there are,
 * the operator's registration form decides.
 */
export type AccountData = Readonly<Record<string, unknown>>;

export enum RegistrationStepAction {
  CreateAccount = 'create-account',
  ExternalCreateAccount = 'external-create-account',
  UpdateAccount = 'update-account',
  SelectPackage = 'select-package',
}

export enum RegistrationFieldType {
  String = 'string',
  Integer = 'integer',
  Number = 'number',
  /** Its input is hidden. */
  Password = 'password',
  /** Answered by a switch. */
  Boolean = 'boolean',
}

export enum RegistrationFieldGroup {
  Main = 'main',
  Address = 'address',
  Attributes = 'attributes',
}

export enum RegistrationFieldCode {
  Username = 'username',
  Email = 'email',
  Password = 'password',
  ConfirmPassword = 'confirmPassword',
  FirstName = 'firstName',
  Surname = 'surname',
  Pin = 'pin',
}

export interface RegistrationField {
  /** A `RegistrationFieldCode`, or an attribute of the operator's own. */
  readonly code: string;
  /** A `RegistrationFieldGroup`, or one of the operator's own. Empty for a field without a group. */
  readonly group: string;
  /** A `RegistrationFieldType`, or one that the client doesn't know. */
  readonly type: string;
  readonly required: boolean;
  readonly validation?: { readonly max?: number };
  /** The translation key of its title. */
  readonly tmId: string;
}

/** What is asked at once. */
export interface RegistrationSubStep {
  /** Names it in the operator's statistics. */
  readonly id: string;
  readonly fields: readonly RegistrationField[];
}

export type RegistrationStep =
  | {
      readonly action: RegistrationStepAction.CreateAccount | RegistrationStepAction.UpdateAccount;
      readonly subSteps: readonly RegistrationSubStep[];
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
