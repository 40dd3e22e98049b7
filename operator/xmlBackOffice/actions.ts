/*
 * Carries out the action that a question names, then answers the query that came with it from the
 * resource the action returns. Type and name together make the key, as in Profile.Update, while an
 * action on the root has its bare name, as in AddCpeToCustomer.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { ActionName } from '../../src/backoffice/xml/protocol/queryNames';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { accountActions } from './actions/account';
import type { Action } from './actions/action';
import { commerceActions } from './actions/commerce';
import { listActions } from './actions/lists';
import { recordingActions } from './actions/recordings';
import type { Capabilities } from './capabilities';
import { Answer, QueryPlan } from './QueryPlan';
import type { Question } from './readQuery';
import type { Inquiry } from './schema/schema';

/**
 * The type demands an entry for each ActionName, so a new name doesn't compile until one of the
 * four tables has it.
 */
const ACTIONS: Readonly<Record<ActionName, Action>> = {
  ...accountActions,
  ...commerceActions,
  ...listActions,
  ...recordingActions,
};

/** Answers what the question wants to know of the resource that was made or changed. */
export function act(question: Question, inquiry: Inquiry, capabilities: Capabilities): JsonRecord {
  const { resourceType, actionName, resources, args, query } = question;
  const name = [resourceType, actionName].filter(Boolean).join('.');
  // Comparing the entries' own keys keeps a name such as toString from finding something inherited
  // from the prototype.
  const [, action] = Object.entries(ACTIONS).find(([known]) => known === name) ?? [];
  if (!action) throw new Refusal(HttpStatus.BadRequest, `No such action: ${name}`);
  capabilities.requireAction(resourceType, actionName);
  // An action on the root has its arguments on the question itself, so they are wrapped in a
  // single target without an id.
  const changed = action(resourceType ? resources : [{ id: '', args }], inquiry);
  // There is no single resource to describe, as after a deletion or a change of several at once.
  if (!changed) return {};
  const plan = new QueryPlan(changed.type, query, { capabilities, nowMs: inquiry.nowMs });
  return { [changed.type]: new Answer(changed, plan) };
}
