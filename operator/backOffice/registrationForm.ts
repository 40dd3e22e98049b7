import {
  RegistrationFieldCode,
  RegistrationFieldGroup,
  RegistrationFieldType,
  RegistrationStepAction,
} from '../../src/model/account/registration';

const { Username, Email, Password, ConfirmPassword, FirstName, Surname, Pin } = RegistrationFieldCode;

function field(code: RegistrationFieldCode, max: number, { isHidden = false, required = true } = {}) {
  const type = isHidden ? RegistrationFieldType.Password : RegistrationFieldType.String;
  return {
    code,
    group: RegistrationFieldGroup.Main,
    type,
    required,
    validation: { max },
    tmId: `registration.${code}`,
  };
}

const CREDENTIALS = [
  field(Username, 60),
  field(Email, 100),
  field(Password, 100, { isHidden: true }),
  field(ConfirmPassword, 100, { isHidden: true }),
];
const PERSON = [field(FirstName, 40), field(Surname, 40, { required: false }), field(Pin, 4, { isHidden: true })];

export const REGISTRATION_FORM = {
  steps: [
    { action: RegistrationStepAction.CreateAccount, subSteps: [{ id: 'credentials', fields: CREDENTIALS }] },
    { action: RegistrationStepAction.UpdateAccount, subSteps: [{ id: 'person', fields: PERSON }] },
  ],
  autoActivationEnabled: false,
  emailAsUsername: false,
};
