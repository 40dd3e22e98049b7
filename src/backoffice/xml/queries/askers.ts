import type { QueryFacts } from '../QueryFacts';

export const ofCustomer = ({ customerId }: QueryFacts) => ({ identity: { CustomerId: customerId } });

/** Not always the one who watches. */
export const ofProfile = (ProfileId: string) => ({ identity: { ProfileId } });
