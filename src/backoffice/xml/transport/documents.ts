import type { XmlContent, XmlElement } from '../../../platform/xmlDocuments';
import { appendChild, createAttr, createElement, getXmlDoc, serializeXmlDoc } from '../../../platform/xmlDocuments';
import type { SessionDocument } from '../protocol/sessions';
import type { Relations, Resources } from '../protocol/vocabulary';
import { PagingResultCountMode, REQUEST_NAMESPACE } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { QuorinRequest } from '../QuorinRequest';

type Value = string | number | boolean;
/** What is absent is left out of the document. */
type Values = Readonly<Record<string, Value | undefined>>;
/** A list gives an argument for each of its items. */
type Arguments = Readonly<Record<string, Value | readonly Value[] | undefined>>;
type Facts = Pick<QueryFacts, 'language'>;

export interface QueryOptions {
  /** Names of properties and relations, joined by commas. */
  readonly props?: string;
  readonly propset?: string;
  readonly search?: string;
  readonly filter?: string;
  readonly sort?: string;
  readonly paging?: string;
  readonly limit?: number;
}

/** What to tell of a resource. A field with a capital letter is one of its relations, and says the same of those. */
export interface QueryRecord extends QueryOptions {
  readonly attributes?: Values;
  readonly [relationName: Capitalize<string>]: QueryRecord | undefined;
}

/** In whose name something is asked. */
export interface Identity {
  readonly CustomerId?: string;
  readonly ProfileId?: string;
  readonly CpeId?: string;
}

interface Asker {
  readonly identity?: Identity;
}

interface OfResource {
  readonly resourceType: `${Resources}`;
  readonly resourceId: string;
}

export function createResourceQuery(
  facts: Facts,
  asked: Asker & OfResource & { readonly resourceAttributes?: Values; readonly query: QueryRecord },
): QuorinRequest {
  const { resourceType, resourceId, resourceAttributes, query } = asked;
  const attributes = { ...resourceAttributes, resourceType, resourceId };
  return post(parametersOf(facts), identityOf(asked), queryPart('ResourceQuery', attributes, query));
}

interface ResourceId {
  readonly id: string;
  readonly attributes?: Values;
}

export function createResourcesQuery(
  facts: Facts,
  asked: Asker & {
    readonly resourceType: `${Resources}`;
    readonly resourceIds: readonly ResourceId[];
    readonly query: QueryRecord;
  },
): QuorinRequest {
  const { resourceType, resourceIds, query } = asked;
  const element = queryPart('ResourcesQuery', { resourceType }, query, resourceIdsOf(resourceIds));
  return post(parametersOf(facts), identityOf(asked), element);
}

export function createResourcesRelationQuery(
  facts: Facts,
  asked: Asker & {
    readonly resourceType: `${Resources}`;
    readonly relationName: `${Relations}`;
    readonly resources: readonly { readonly id: string; readonly aliasType?: string }[];
    readonly query: QueryRecord;
  },
): QuorinRequest {
  const { resourceType, relationName, resources, query } = asked;
  const ids = resourceIdsOf(resources.map(({ id, aliasType }) => ({ id, attributes: { aliasType } })));
  const element = queryPart('ResourcesRelationQuery', { resourceType, relationName }, query, ids);
  return post(parametersOf(facts), identityOf(asked), element);
}

export function createRootRelationQuery(
  facts: Facts,
  asked: Asker & { readonly relationName: `${Relations}`; readonly query: QueryRecord },
): QuorinRequest {
  const { relationName, query } = asked;
  const element = queryPart('RootRelationQuery', { relationName }, query);
  return post(parametersOf(facts), identityOf(asked), element);
}

/** What it asks for is told by type of resource. */
export function createExtendedRelationQuery(
  facts: Facts,
  asked: Asker &
    OfResource & {
      readonly relationName: `${Relations}`;
      readonly query: QueryRecord;
    },
): QuorinRequest {
  const { resourceType, resourceId, relationName, query } = asked;
  const attributes = { relationName, resourceId, resourceType };
  const content = [optionsOf(query, { resourceType }), subQueriesOf(query, { resourceType })];
  return post(parametersOf(facts), identityOf(asked), part('RelationQuery', attributes, content));
}

/** Several relations of one resource, whose resources may be of different types. */
export function createRelationsQuery(
  facts: Facts,
  asked: Asker &
    OfResource & {
      readonly aliasType?: string;
      readonly relations: readonly `${Relations}`[];
      readonly options?: readonly { readonly resourceType?: `${Resources}`; readonly options: QueryOptions }[];
      readonly subQueries?: readonly {
        readonly resourceType: `${Resources}`;
        readonly relationName: string;
        readonly subQuery: QueryRecord;
      }[];
    },
): QuorinRequest {
  const { resourceType, resourceId, aliasType, relations, options = [], subQueries = [] } = asked;
  const content = [
    part(
      'RelationNames',
      {},
      relations.map((name) => part('RelationName', {}, [name])),
    ),
    group(
      'Options',
      options.flatMap((entry) => optionPartsOf(entry.options, { resourceType: entry.resourceType })),
    ),
    group(
      'SubQueries',
      subQueries.map(({ subQuery, relationName, resourceType: type }) =>
        queryPart('SubQuery', { relationName, resourceType: type }, subQuery),
      ),
    ),
  ];
  const element = part('RelationsQuery', { resourceType, resourceId, aliasType }, content);
  return post(identityOf(asked), parametersOf(facts), element);
}

interface ArgumentElement {
  readonly name: string;
  readonly attributes: Values;
  readonly value: Value;
}

interface Action extends Asker {
  readonly actionName: string;
  /** What to tell of the resource that the action has made or changed. */
  readonly options?: QueryOptions;
}

export function createActionQuery(
  facts: Facts,
  asked: Action &
    OfResource & {
      readonly args?: Values;
      /** Arguments that hold elements. */
      readonly elements?: readonly Readonly<Record<string, readonly ArgumentElement[]>>[];
    },
): QuorinRequest {
  const { actionName, resourceType, resourceId, args, options = {}, elements } = asked;
  const complexArguments = elements?.flatMap((record) =>
    Object.entries(record).map(([name, items]) =>
      part(
        'Argument',
        { name },
        items.map((item) => part(item.name, item.attributes, [item.value])),
      ),
    ),
  );
  const content = [
    args && part('Arguments', {}, namedParts('Argument', 'name', args)),
    optionsOf(options),
    complexArguments && part('Arguments', {}, complexArguments),
  ];
  const element = part('ActionQuery', { actionName, resourceType, resourceId }, content);
  return post(identityOf(asked), parametersOf(facts), element);
}

export function createRootActionQuery(facts: Facts, asked: Action & { readonly args?: Arguments }): QuorinRequest {
  const { actionName, args = {}, options = {} } = asked;
  const content = [group('Arguments', namedParts('Argument', 'name', args)), optionsOf(options)];
  return post(parametersOf(facts), identityOf(asked), part('RootActionQuery', { actionName }, content));
}

export function createActionsQuery(
  _facts: Facts,
  asked: Asker & {
    readonly actionName: string;
    readonly resourceType: `${Resources}`;
    readonly resources: readonly (string | { readonly id: string; readonly args?: Arguments })[];
  },
): QuorinRequest {
  const { actionName, resourceType } = asked;
  const resources = asked.resources.map((resource) => {
    const { id, args = {} } = typeof resource === 'string' ? { id: resource } : resource;
    return part('Resource', { id }, [group('Arguments', namedParts('Argument', 'name', args))]);
  });
  const element = part('ActionsQuery', { actionName, resourceType }, [part('Resources', {}, resources)]);
  // It answers no texts, so it needs no language.
  return post(identityOf(asked), part('Parameters', {}, namedParts('Parameter', 'name', { Output: 'JSON' })), element);
}

/** The text of the option "paging". The offset counts results, not pages. */
export function createPagingParameter({
  offset,
  pageSize,
  resultCountMode = PagingResultCountMode.ResponseCount,
}: {
  readonly offset: number;
  readonly pageSize: number;
  readonly resultCountMode?: PagingResultCountMode;
}): string {
  return [offset, pageSize, resultCountMode].join(',');
}

/** The fields are those that `protocol/sessions.ts` names. They stand in no namespace. */
export function createSessionDocument(name: SessionDocument, fields: object): string {
  return write(`<${name}/>`, fieldsOf(fields));
}

/** An element that is still to be written. */
interface Part {
  readonly name: string;
  readonly attributes: Values;
  readonly content: readonly Content[];
}

type Content = Part | Value | undefined;

function part(name: string, attributes: Values, content: readonly Content[]): Part {
  return { name, attributes, content };
}

/** Absent without parts. */
function group(name: string, parts: readonly Part[]): Part | undefined {
  return parts.length > 0 ? part(name, {}, parts) : undefined;
}

function fieldsOf(fields: object): Part[] {
  return Object.entries(fields).flatMap(([name, value]) => (value === undefined ? [] : part(name, {}, [value])));
}

function identityOf({ identity }: Asker): Part | undefined {
  return identity && part('Identity', {}, fieldsOf(identity));
}

function parametersOf({ language }: Facts): Part {
  const values = { Language: language || undefined, Output: 'JSON' };
  return part('Parameters', {}, namedParts('Parameter', 'name', values));
}

function resourceIdsOf(ids: readonly ResourceId[]): Part {
  return part(
    'ResourceIds',
    {},
    ids.map(({ id, attributes = {} }) => part('ResourceId', attributes, [id])),
  );
}

/** Such as `<Option type="limit">1</Option>`. */
function namedParts(name: string, key: string, values: Arguments, attributes?: Values): Part[] {
  return Object.entries(values).flatMap(([field, value]) =>
    (Array.isArray(value) ? value : [value]).flatMap((item: Value | undefined) =>
      item === undefined ? [] : part(name, { [key]: field, ...attributes }, [item]),
    ),
  );
}

function queryPart(name: string, attributes: Values, query: QueryRecord, ids?: Part): Part {
  return part(name, { ...attributes, ...query.attributes }, [ids, optionsOf(query), subQueriesOf(query)]);
}

function optionsOf(query: QueryOptions, attributes?: Values): Part | undefined {
  return group('Options', optionPartsOf(query, attributes));
}

function optionPartsOf(query: QueryOptions, attributes?: Values): Part[] {
  const options = Object.entries(query).filter(([name]) => name !== 'attributes' && !isRelation(name));
  return namedParts('Option', 'type', Object.fromEntries(options), attributes);
}

function isRelation(name: string): boolean {
  return /^[A-Z]/.test(name);
}

function subQueriesOf(query: QueryRecord, attributes?: Values): Part | undefined {
  const parts = Object.entries(query).flatMap(([relationName, subQuery]) =>
    isRelation(relationName) && subQuery ? queryPart('SubQuery', { relationName, ...attributes }, subQuery) : [],
  );
  return group('SubQueries', parts);
}

function post(...parts: readonly (Part | undefined)[]): QuorinRequest {
  return { method: 'POST', body: write(`<Request xmlns="${REQUEST_NAMESPACE}"/>`, parts) };
}

function write(root: string, content: readonly Content[]): string {
  const document = getXmlDoc(root);
  const elementOf = ({ name, attributes, content }: Part): XmlElement => {
    const present = Object.entries(attributes).flatMap(([key, value]) => (value === undefined ? [] : [[key, value]]));
    return createElement(document, name, [createAttr(document, Object.fromEntries(present)), content.map(contentOf)]);
  };
  const contentOf = (item: Content): XmlContent => {
    if (item === undefined) return item;
    return typeof item === 'object' ? elementOf(item) : `${item}`;
  };
  appendChild(document.documentElement, content.map(contentOf));
  return serializeXmlDoc(document);
}
