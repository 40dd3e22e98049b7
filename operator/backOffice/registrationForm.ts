import type { RegistrationField } from '../../src/model/account/registration';
import {
  RegistrationFieldCode,
  RegistrationFieldGroup,
  RegistrationFieldType,
  RegistrationStepAction,
} from '../../src/model/account/registration';
import type { Deployment } from '../deployment';

export type RegistrationOptions = Pick<Deployment, 'activatesAccounts' | 'sellsPackages'>;

const { Email, Password, FirstName, Surname, Pin } = RegistrationFieldCode;
const { Main, Address, Attributes } = RegistrationFieldGroup;

function field(code: string, max: number | undefined, changes: Partial<RegistrationField> = {}): RegistrationField {
  return {
    code,
    group: Main,
    type: RegistrationFieldType.String,
    required: true,
    validation: { max },
    tmId: `registration.form.${code}`,
    ...changes,
  };
}

const CREDENTIALS = [
  field(Email, 60),
  field(Password, 100, { type: RegistrationFieldType.Password }),
  field(Pin, 4, { required: false }),
];
const PERSON = [field(FirstName, 40), field(Surname, 40, { required: false })];
const HOUSEHOLD = [
  field('city', 60, { group: Address }),
  field('postalCode', 10, { group: Address }),
  field('householdSize', 2, { group: Attributes, type: RegistrationFieldType.Integer, required: false }),
  field('hasChildren', undefined, { group: Attributes, type: RegistrationFieldType.Boolean, required: false }),
];

const [credentials, person, household] = [
  { id: 'credentials', fields: CREDENTIALS },
  { id: 'person', fields: PERSON },
  { id: 'household', fields: HOUSEHOLD },
];
const { CreateAccount, UpdateAccount, SelectPackage } = RegistrationStepAction;

/** What a new customer is asked. Who also chooses a plan is asked for the name before the address. */
export function registrationForm({ activatesAccounts, sellsPackages }: RegistrationOptions): object {
  return {
    steps: sellsPackages
      ? [
          { action: CreateAccount, subSteps: [person, credentials] },
          { action: UpdateAccount, subSteps: [household] },
          { action: SelectPackage },
        ]
      : [
          { action: CreateAccount, subSteps: [credentials] },
          { action: UpdateAccount, subSteps: [person, household] },
        ],
    emailAsUsername: true,
    autoActivationEnabled: activatesAccounts,
  };
}
