export { ActivateAccountScreen } from '../recovery/ActivateAccount';
export { ActivateNewEmailScreen } from '../recovery/ActivateNewEmail';
export { PasswordResetScreen } from '../recovery/PasswordResetScreen';
export { PasswordResetTriggerScreen } from '../recovery/PasswordResetTriggerScreen';
export { RegistrationScreen } from './RegistrationScreen';
