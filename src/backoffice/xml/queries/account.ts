import { notSupported } from '../../../core/errors';
import { CpeAction, Resources } from '../protocol/vocabulary';
import type { Question } from '../QuorinRequest';
import { createActionQuery } from '../transport/documents';

export const sendLocation: Question = (facts) => {
  const { customerId, deviceId, capabilities } = facts;
  const actionName = CpeAction.ForceUpdateLocation;
  if (!capabilities.isActionSupported(Resources.Cpe, actionName))
    throw notSupported(`${actionName} of this back office`);
  const identity = { CustomerId: customerId };
  return createActionQuery(facts, { identity, actionName, resourceType: Resources.Cpe, resourceId: deviceId });
};
