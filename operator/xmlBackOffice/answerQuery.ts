import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { unique } from '../../src/core/lists';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import type { Capabilities } from './capabilities';
import { Answer, listJson, QueryPlan } from './QueryPlan';
import type { Question } from './readQuery';
import { findResource, Resource } from './schema/Resource';
import type { Inquiry, TypeName } from './schema/schema';

const PLURALS: Readonly<Record<string, string>> = { Category: 'Categories', Series: 'SeriesCollection' };

/** Evaluates it, whatever it asks. */
export function answerQuery(question: Question, inquiry: Inquiry, capabilities: Capabilities): JsonRecord {
  const type = capabilities.requireType(question.resourceType || 'Root');
  const planFor = (asked: TypeName, query = question.query) =>
    new QueryPlan(asked, query, { capabilities, nowMs: inquiry.nowMs });
  const resources =
    type === 'Root'
      ? [new Resource(type, inquiry.household, inquiry)]
      : question.resources.flatMap(({ id }) => findResource(type, id, inquiry) ?? []);
  const relations = question.relationNames.map((name) => capabilities.requireRelation(type, name));
  // Of several, those that are missing may stay out.
  const follow = (relation: string) => {
    orNotFound(resources[0], type);
    return unique(
      resources.flatMap((resource) => resource.follow(relation)),
      'id',
    );
  };

  switch (question.kind) {
    case 'RootResourceQuery':
    case 'ResourceQuery':
      return { [type]: new Answer(orNotFound(resources[0], type), planFor(type)) };

    case 'ResourcesQuery':
      return listOf(planFor(type), resources);

    case 'RootRelationQuery':
    case 'ResourcesRelationQuery': {
      const { name, relatedType } = orNotFound(relations[0], 'relation');
      return listOf(planFor(relatedType), follow(name));
    }

    // These hold resources of several types, in the order that they have there.
    case 'RelationQuery':
    case 'RelationsQuery': {
      const answers = relations.flatMap(
        ({ name, relatedType }) => planFor(relatedType, question.queryOf(relatedType)).select(follow(name)).answers,
      );
      const { offset, limit } = question.query;
      const inOrder = answers.toSorted((a, b) => (a.resource.link.ordinal ?? 0) - (b.resource.link.ordinal ?? 0));
      const results = inOrder.slice(offset, offset + limit).map((answer) => ({ [answer.resource.type]: answer }));
      return { Results: listJson('Result', results) };
    }

    default:
      throw new Refusal(HttpStatus.BadRequest, `No such question: ${question.kind}`);
  }
}

function listOf(plan: QueryPlan, resources: readonly Resource[]): JsonRecord {
  return { [PLURALS[plan.type] ?? `${plan.type}s`]: plan.write(plan.select(resources)) };
}
