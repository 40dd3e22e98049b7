import { mw } from '../../core/mw';
import { AccountRegistrationType } from '../../platform/appConfig';

export function isRegistrationOffered(): boolean {
  return mw.configuration.registrationType === AccountRegistrationType.Full;
}
