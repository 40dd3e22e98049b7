import { readRecord } from '../../../../core/wire';
import { lastAnswers } from '../../lastAnswers';
import type { OpenIdCustomerData } from './openIdTypes';

const KEY = 'session';

/** What a start must know of the viewer before it has a token. */
export interface Session {
  readonly customer: OpenIdCustomerData;
  readonly countryCode: string;
}

export function noteSession(session: Session): void {
  lastAnswers.notes?.set(KEY, { answer: JSON.stringify(session), isPersonal: true });
}

export function findLastSession(): Session | undefined {
  const text = lastAnswers.find(KEY);
  if (text === undefined) return undefined;
  const wire = readRecord(JSON.parse(text), KEY);
  const customer = wire.record('customer');
  const userDetails = customer.record('userDetails');
  return {
    countryCode: wire.text('countryCode'),
    customer: {
      customerId: customer.text('customerId'),
      registrationCompleted: customer.optionalFlag('registrationCompleted') ?? false,
      userDetails: { name: userDetails.optionalText('name'), email: userDetails.optionalText('email') },
      accountGroups: customer.texts('accountGroups'),
    },
  };
}
