import { PagingResultCountMode } from '../../src/backoffice/xml/protocol/vocabulary';
import type { JsonRecord } from '../server/request';
import type { Capabilities } from './capabilities';
import type { Condition, ReadField } from './filter';
import { allOf, parseFilter } from './filter';
import type { Query } from './readQuery';
import type { Resource } from './schema/Resource';
import type { TypeName } from './schema/schema';

/** Lists whose entries aren't called like the list. */
const ENTRY_NAMES: Readonly<Record<string, string>> = {
  ActorsCharacters: 'Actor',
  Aliases: 'Alias',
  DefaultProfiles: 'Profile',
  NamedProperties: 'Property',
  OfferPrice: 'Offer',
};

/** For a relation of which only the ids are told. */
const NOTHING_ASKED: Query = {
  props: [],
  tellsAll: false,
  filters: [],
  sort: [],
  offset: 0,
  limit: Number.POSITIVE_INFINITY,
  subQueries: new Map(),
};

interface Context {
  readonly capabilities: Capabilities;
  readonly nowMs: number;
}

interface Selection {
  readonly answers: readonly Answer[];
  /** Without regard to paging. */
  readonly totalCount: number;
}

/** A query for resources of one type. Making one throws for what the back office doesn't offer. */
export class QueryPlan {
  /** By relation, also those that only a filter names. */
  readonly related = new Map<string, QueryPlan>();
  readonly told: ReadonlySet<string>;
  readonly condition: Condition;
  private readonly order: readonly { readonly name: string; readonly sign: number }[];

  constructor(
    readonly type: TypeName,
    private readonly query: Query,
    private readonly context: Context,
  ) {
    const resolveName = (name: string) => this.resolve(name);
    const { capabilities, nowMs } = context;
    const subQueries = Array.from(query.subQueries, ([name, subQuery]) => this.resolve(name, subQuery));
    const props = query.tellsAll ? capabilities.listProperties(type) : query.props.map(resolveName);
    this.told = new Set([...props, ...subQueries]);
    this.condition = allOf(query.filters.map((text) => parseFilter(text, { nowMs, resolveName })));
    this.order = query.sort.map((key) => ({ name: this.resolve(key.replace('~', '')), sign: key[0] === '~' ? -1 : 1 }));
  }

  select(resources: readonly Resource[]): Selection {
    const { offset, limit } = this.query;
    const fitting = resources
      .map((resource) => new Answer(resource, this))
      .filter(({ read }) => this.condition.holds(read));
    const sorted = this.order.length > 0 ? fitting.sort((a, b) => this.compare(a, b)) : fitting;
    return { answers: sorted.slice(offset, offset + limit), totalCount: fitting.length };
  }

  /** As a list stands in an answer. */
  write({ answers, totalCount }: Selection): JsonRecord {
    const { countMode } = this.query;
    const resultCount = countMode === PagingResultCountMode.TotalCount ? totalCount : answers.length;
    return { ...(countMode && { resultCount }), ...listJson(this.type, answers) };
  }

  private resolve(name: string, subQuery = NOTHING_ASKED): string {
    const { name: known, relatedType } = this.context.capabilities.require(this.type, name);
    if (relatedType && !this.related.has(known)) {
      this.related.set(known, new QueryPlan(relatedType, subQuery, this.context));
    }
    return known;
  }

  private compare(a: Answer, b: Answer): number {
    return this.order.reduce((order, { name, sign }) => order || compareValues(a.read(name), b.read(name), sign), 0);
  }
}

/** A resource under one query. Its sub-queries are answered once, for its filter as for what is told. */
export class Answer {
  private readonly selections = new Map<string, Selection>();

  constructor(
    readonly resource: Resource,
    private readonly plan: QueryPlan,
  ) {}

  /** Of a relation, how many its sub-query lets through. */
  readonly read: ReadField = (name) =>
    this.plan.related.has(name) ? this.follow(name)?.answers.length : this.resource.read(name);

  toJSON(): JsonRecord {
    const { resource, plan } = this;
    const members = Array.from(plan.told, (name) => {
      const selection = this.follow(name);
      return [name, selection ? plan.related.get(name)?.write(selection) : valueJson(name, resource.read(name))];
    });
    return { id: resource.id, ...Object.fromEntries(members) };
  }

  private follow(relation: string): Selection | undefined {
    const known = this.selections.get(relation);
    const plan = this.plan.related.get(relation);
    if (known || !plan) return known;
    const selection = plan.select(this.resource.follow(relation, plan.condition.span));
    this.selections.set(relation, selection);
    return selection;
  }
}

/** This back office sends a list of one as the item alone, and an empty one as an empty record. */
export function listJson(entryName: string, items: readonly unknown[]): JsonRecord {
  return items.length === 0 ? {} : { [entryName]: items.length === 1 ? items[0] : items };
}

function valueJson(name: string, value: unknown): unknown {
  if (!Array.isArray(value)) return value;
  return listJson(ENTRY_NAMES[name] ?? name.replace(/ies$/, 'y').replace(/s$/, ''), value);
}

/** What is absent comes last in either order. */
function compareValues(a: unknown, b: unknown, sign: number): number {
  if (a === undefined || b === undefined) return Number(a === undefined) - Number(b === undefined);
  return sign * (typeof a === 'string' && typeof b === 'string' ? a.localeCompare(b) : Number(a) - Number(b));
}
