import { ConsentState } from '../../../model/account/customer';
import { CpeAction, CustomerAction, ProfileAction, Resources } from '../protocol/vocabulary';
import type { Question } from '../QuorinRequest';
import {
  createActionQuery,
  createActionsQuery,
  createResourceQuery,
  createRootActionQuery,
} from '../transport/documents';
import { ofCustomer, ofProfile } from './askers';

type Texts = Readonly<Record<string, string | undefined>>;

export const updateConsent =
  (name: string, version: string, accepted: boolean, customerId?: string): Question =>
  (facts) => {
    const value = accepted ? ConsentState.ACCEPT : ConsentState.REJECT;
    return createActionQuery(facts, {
      ...ofCustomer(facts),
      actionName: CustomerAction.Update,
      resourceType: Resources.Customer,
      resourceId: customerId || facts.customerId,
      elements: [{ Consents: [{ name: 'Consent', attributes: { version, type: name }, value }] }],
    });
  };

export const unregisterDevices =
  (ids: readonly string[]): Question =>
  (facts) => {
    const action = { actionName: CpeAction.Delete, resourceType: Resources.Cpe, resources: ids };
    return createActionsQuery(facts, { ...ofCustomer(facts), ...action });
  };

export const getProfilePin =
  (id: string): Question =>
  (facts) => {
    const profile = { resourceType: Resources.Profile, resourceId: id, query: { props: 'Pin' } };
    return { ...createResourceQuery(facts, { ...ofProfile(id), ...profile }), secret: true };
  };

/** A second one would be another profile. */
export const createProfile =
  (name: string): Question =>
  (facts) => {
    const action = { actionName: ProfileAction.Create, args: { Name: name } };
    const options = { props: facts.propertyLists.Profile.basic };
    const request = createRootActionQuery(facts, { ...ofCustomer(facts), ...action, options });
    return { ...request, secret: true, doNotRepeat: true };
  };

export const deleteProfile =
  (id: string): Question =>
  (facts) => {
    const action = { actionName: ProfileAction.Delete, resourceType: Resources.Profile, resourceId: id };
    return createActionQuery(facts, { ...ofCustomer(facts), ...action });
  };

const changeProfile =
  (id: string, actionName: string, args: Texts): Question =>
  (facts) => {
    const action = { actionName, resourceType: Resources.Profile, resourceId: id, args };
    return { ...createActionQuery(facts, { ...ofProfile(id), ...action }), secret: true };
  };

interface ProfileFields {
  readonly Name?: string;
  /** An empty text removes it. */
  readonly Pin?: string;
  readonly Language?: string;
}

export const updateProfile = (id: string, fields: ProfileFields): Question =>
  changeProfile(id, ProfileAction.Update, { ...fields });

export const updateNamedProperties = (id: string, properties: Texts): Question =>
  changeProfile(id, ProfileAction.AddNamedProperties, properties);

/** Neither names a language, so no preference is kept for them. */
const WITHOUT_PREFERENCE = ['off', 'auto'];

export const updateLanguagePreference = (id: string, kind: 'Audio' | 'Subtitle', language: string): Question => {
  const preference = `${kind}LanguagePreference`;
  return WITHOUT_PREFERENCE.includes(language)
    ? changeProfile(id, `Delete${preference}s`, {})
    : changeProfile(id, `Set${preference}s`, { [preference]: language });
};
