import { Configuration } from '../app/config/Configuration';
import { createPropertyLists } from '../backoffice/xml/propertyLists';
import type { Capabilities, QueryFacts } from '../backoffice/xml/QueryFacts';

const yes = () => true;

const everythingOffered: Capabilities = {
  hasProperties: yes,
  hasRelation: yes,
  isActionSupported: yes,
  isActionArgumentSupported: yes,
  isFeatureSupported: yes,
  removeUnknownProperties: (_resource, names) => names.split(',').filter(Boolean).join(','),
  chooseSupportedProperty: (_resource, [first = '']) => first,
  chooseSupportedAction: (_resource, [first = '']) => first,
};

/** For tests of questions. By default an adult watches, and the back office offers everything. */
export function queryFacts(overrides: Partial<QueryFacts> = {}): QueryFacts {
  const settings = overrides.settings ?? new Configuration();
  const capabilities = overrides.capabilities ?? everythingOffered;
  return {
    nowMs: Date.parse('2026-03-01T20:00:00Z'),
    customerId: 'customer',
    profileId: 'profile',
    deviceId: 'tv',
    language: 'en',
    hidesAdultContent: false,
    lineUp: [],
    subscriptionAliases: [],
    propertyLists: createPropertyLists(capabilities, settings),
    ...overrides,
    settings,
    capabilities,
  };
}
