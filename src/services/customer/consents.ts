import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ConsentDefinition, ConsentInfo, ConsentSlug, ConsentType } from '../../model/account/customer';

const TAG = 'Customer';

export type ConsentComparator = (a: ConsentDefinition, b: ConsentDefinition) => number;

export interface Consent extends ConsentDefinition {
  readonly accepted: boolean;
}

const byTitle: ConsentComparator = (a, b) => a.title.localeCompare(b.title);

/** Those of this type first. */
function byType(type: ConsentType): ConsentComparator {
  return (a, b) => Number(b.type === type) - Number(a.type === type);
}

function byTypeAndTitle(type: ConsentType): ConsentComparator {
  return (a, b) => (a.type === b.type ? byTitle(a, b) : byType(type)(a, b));
}

export const ConsentsSortPredicates = { byTitle, byType, byTypeAndTitle };

/** Those that were neither accepted nor refused in their present version. Never rejects. */
export async function fetchNewConsents(compare: ConsentComparator): Promise<ConsentDefinition[]> {
  try {
    const [definitions, answers] = await fetchConsentLists(true);
    const unanswered = definitions.filter(({ name, version }) => {
      const answered = answers.find((answer) => answer.name === name)?.version;
      if (answered === version) return false;
      if (answered === undefined) Log.info(TAG, 'Found new consent', name);
      else Log.info(TAG, `Found updated consent ${name} with version ${version} - previously accepted was ${answered}`);
      return true;
    });
    Log.info(TAG, `Got ${unanswered.length} new consents`);
    return unanswered.sort(compare);
  } catch (error) {
    Log.error(TAG, 'Failed to get new consents - got error', error);
    return [];
  }
}

/** One that was not answered in its present version stands as the operator proposes it. */
export function isAccepted({ name, version, isDefaultChecked }: ConsentDefinition, answers: readonly ConsentInfo[]) {
  return answers.find((answer) => answer.name === name && answer.version === version)?.accepted ?? isDefaultChecked;
}

/** Where the operator's list lacks it, as in an outage, by the last answer. */
export async function hasRefused(name: ConsentSlug): Promise<boolean> {
  const [definitions, answers] = await fetchConsentLists(true);
  const definition = definitions.find((known) => known.name === name);
  if (definition) return !isAccepted(definition, answers);
  return answers.some((answer) => answer.name === name && !answer.accepted);
}

export function fetchConsentLists(withAnswers: boolean) {
  const hasAnswers = withAnswers && mw.configuration.areConsentsKept;
  return Promise.all([boProxy.bo.getConsentList(), hasAnswers ? boProxy.bo.getConsentInfoList() : []]);
}
