/*
 * Builds the questions about a customer, its devices and its profiles. Each is a function of the
 * facts, or returns one once it has its arguments, so ids, property lists and capabilities are
 * read when the document is built. Most are asked with `ofCustomer(facts)`; `getProfile` alone
 * uses `ofProfile`.
 */
import { notSupported } from '../../../core/errors';
import type { Device } from '../../../model/account/Device';
import { CpeAction, Relations, Resources, RootActions } from '../protocol/vocabulary';
import type { Question } from '../QuorinRequest';
import {
  createActionQuery,
  createResourceQuery,
  createRootActionQuery,
  createRootRelationQuery,
} from '../transport/documents';
import { ofCustomer, ofProfile } from './askers';

export const getCustomer: Question = (facts) => {
  const query = { props: facts.propertyLists.Customer.basic };
  return createRootRelationQuery(facts, { ...ofCustomer(facts), relationName: Relations.Customers, query });
};

/** Without an id it is named as the one who asks. */
export const getCustomerDetails =
  (list: 'consents' | 'quota', id?: string): Question =>
  (facts) => {
    // With `||` an empty id also falls back to the customer of the facts.
    const customer = { resourceType: Resources.Customer, resourceId: id || facts.customerId };
    const query = { props: facts.propertyLists.Customer[list] };
    return createResourceQuery(facts, { ...ofCustomer(facts), ...customer, query });
  };

export const getDevices: Question = (facts) => {
  const query = { props: facts.propertyLists.Cpe.basic };
  return createRootRelationQuery(facts, { ...ofCustomer(facts), relationName: Relations.Cpes, query });
};

export const registerDevice =
  ({ id, name }: Device): Question =>
  (facts) => {
    // The device is named in the arguments, since an action on the root has no resource id to
    // carry it.
    const args = { CpeId: id, Name: name };
    return createRootActionQuery(facts, { ...ofCustomer(facts), actionName: RootActions.AddCpeToCustomer, args });
  };

export const sendLocation: Question = (facts) => {
  const action = { actionName: CpeAction.ForceUpdateLocation, resourceType: Resources.Cpe };
  // Thrown while the question is being built, so there is no document to send if the action isn't
  // supported.
  if (!facts.capabilities.isActionSupported(action.resourceType, action.actionName)) throw notSupported('sendLocation');
  return createActionQuery(facts, { ...ofCustomer(facts), ...action, resourceId: facts.deviceId });
};

// Whatever tells the properties of a profile may hold its PIN.

export const getProfiles: Question = (facts) => {
  const query = { props: facts.propertyLists.Profile.basic };
  const relationName = Relations.Profiles;
  // `secret` follows the spread, so that nothing in the built query can override it.
  return { ...createRootRelationQuery(facts, { ...ofCustomer(facts), relationName, query }), secret: true };
};

export const getProfile =
  (id: string): Question =>
  (facts) => {
    const profile = { resourceType: Resources.Profile, resourceId: id };
    const query = { props: facts.propertyLists.Profile.basic };
    // The id serves twice: as the one who asks and as the resource asked for.
    return { ...createResourceQuery(facts, { ...ofProfile(id), ...profile, query }), secret: true };
  };
