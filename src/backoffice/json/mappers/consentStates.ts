/*
 * Turns yes-or-no choices, keyed by consent name, into the states that a request carries; the
 * names stay as they are, and no choices give an empty record.
 */
import { ConsentState } from '../../../model/account/customer';

export function consentStateOf(isAccepted: boolean): ConsentState {
  return isAccepted ? ConsentState.ACCEPT : ConsentState.REJECT;
}

export function mapUserConsentsToRequestParams(
  choices: Readonly<Record<string, boolean>>,
): Record<string, ConsentState> {
  return Object.fromEntries(Object.entries(choices).map(([name, isAccepted]) => [name, consentStateOf(isAccepted)]));
}
