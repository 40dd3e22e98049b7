/*
 * Turns the XML text of a request into a Question. The root is parsed, its first child whose name
 * ends in "Query" is taken as the query element, and resources, arguments and options are read
 * from below it, while identity and language stand beside it. Sub-queries are read by the same
 * function as the query, so a Query is a tree. The helpers at the end compare local names and skip
 * everything but elements, so prefixes and white space between elements don't matter. Missing
 * attributes and texts become empty strings; broken XML and a missing query element are refused.
 */
import type { Element } from '@xmldom/xmldom';
import { DOMParser, onErrorStopParsing } from '@xmldom/xmldom';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { PagingResultCountMode } from '../../src/backoffice/xml/protocol/vocabulary';
import { Refusal } from '../server/jsonReply';

/** What is to be told of the resources of one type. */
export interface Query {
  /** Names of properties and relations. */
  readonly props: readonly string[];
  /**
   * True only if the "propset" option is exactly "all".
   */
  readonly tellsAll: boolean;
  /** Each has to hold. */
  readonly filters: readonly string[];
  /** With "~" before it, a property sorts in descending order. */
  readonly sort: readonly string[];
  readonly offset: number;
  /**
   * Infinity if the request sets no bound.
   */
  readonly limit: number;
  /**
   * Undefined if the paging names no mode, or one that isn't in PagingResultCountMode.
   */
  readonly countMode?: PagingResultCountMode;
  /**
   * By relation name. If two sub-queries name the same relation, the later one counts.
   */
  readonly subQueries: ReadonlyMap<string, Query>;
}

export interface ResourceId {
  readonly id: string;
  readonly aliasType?: string;
  readonly args: Arguments;
}

export type Arguments = ReadonlyMap<string, readonly Argument[]>;

export interface Argument {
  readonly text: string;
  /** Those of the element that it holds, if it does. */
  readonly attributes: Readonly<Record<string, string>>;
}

/** One request document. What its query doesn't name is empty. */
export interface Question {
  /** The name of its query element. */
  readonly kind: string;
  readonly identity: Readonly<Record<string, string>>;
  readonly language: string;
  readonly resourceType: string;
  readonly resources: readonly ResourceId[];
  /**
   * A relationName attribute on the query element wins over a RelationNames list.
   */
  readonly relationNames: readonly string[];
  readonly actionName: string;
  readonly args: Arguments;
  readonly query: Query;
  /** Some questions say it for each type of resources. */
  readonly queryOf: (resourceType: string) => Query;
}

export function readQuestion(text: string): Question {
  const root = parse(text);
  const element = childrenOf(root).find(({ localName }) => localName?.endsWith('Query'));
  if (!element) throw new Refusal(HttpStatus.BadRequest, 'The document asks for nothing');
  const [identity] = childrenOf(root, 'Identity');
  const parameters = namedTexts(root, 'Parameters', 'name');
  const relationName = read(element, 'relationName');
  return {
    kind: element.localName ?? '',
    identity: identity ? fieldsOf(identity) : {},
    language: parameters.get('Language') ?? '',
    resourceType: read(element, 'resourceType'),
    resources: readResources(element),
    relationNames: relationName ? [relationName] : grandchildrenOf(element, 'RelationNames').map(textOf),
    actionName: read(element, 'actionName'),
    args: readArguments(element),
    query: readQuery(element),
    // Reads the element again at each call, so the parsed document stays in memory as long as the
    // question does.
    queryOf: (resourceType) => readQuery(element, resourceType),
  };
}

/** Of a document that holds nothing but texts. */
export function readFields(text: string): Readonly<Record<string, string>> {
  return fieldsOf(parse(text));
}

function fieldsOf(element: Element): Readonly<Record<string, string>> {
  // If a name occurs twice, the last one counts.
  return Object.fromEntries(childrenOf(element).map((child) => [child.localName, textOf(child)]));
}

/** Of the options and sub-queries, those for this type. Most are for none in particular. */
function readQuery(element: Element, resourceType = ''): Query {
  // An option without a resourceType reads as '', so it matches the default and is left out as
  // soon as a type is asked for.
  const options = namedTexts(element, 'Options', 'type', resourceType);
  // Splitting the empty text of a missing option gives one empty entry, which the filter removes.
  const listOf = (name: string) => (options.get(name) ?? '').split(/\s*,\s*/).filter(Boolean);
  const [offset = 0, size = Number.POSITIVE_INFINITY, mode] = listOf('paging');
  // An empty option has to count as no limit, hence || and not ??: Number('') would be 0.
  const limit = options.get('limit') || Number.POSITIVE_INFINITY;
  // The type only selects the sub-queries. Inside them readQuery gets none, so there just the
  // options without a type count.
  const subQueries = grandchildrenOf(element, 'SubQueries')
    .filter((child) => read(child, 'resourceType') === resourceType)
    .map((child) => [read(child, 'relationName'), readQuery(child)] as const);
  // The smaller bound wins: paging "0,20" with a limit of 5 gives 5, and without a limit option
  // 20.
  return {
    props: listOf('props'),
    tellsAll: options.get('propset') === 'all',
    filters: ['search', 'filter'].flatMap((name) => options.get(name) || []),
    sort: listOf('sort'),
    offset: Number(offset),
    limit: Math.min(Number(size), Number(limit)),
    countMode: Object.values(PagingResultCountMode).find((known) => known === mode),
    subQueries: new Map(subQueries),
  };
}

/**
 * Resources are named in three ways: by the resourceId attribute, by a ResourceIds list, or by
 * Resources with arguments of their own. What is found is joined in that order.
 */
function readResources(element: Element): ResourceId[] {
  const aliasType = read(element, 'aliasType') || undefined;
  const id = read(element, 'resourceId');
  const named = id ? [{ id, aliasType, args: readArguments(element) }] : [];
  // An alias type on the single id outweighs that of the query element.
  const listed = grandchildrenOf(element, 'ResourceIds').map((child) => ({
    id: textOf(child),
    aliasType: read(child, 'aliasType') || aliasType,
    args: new Map(),
  }));
  const acted = grandchildrenOf(element, 'Resources').map((child) => ({
    id: read(child, 'id'),
    aliasType,
    args: readArguments(child),
  }));
  return [...named, ...listed, ...acted];
}

/** A name may stand there several times. */
function readArguments(element: Element): Arguments {
  const args = new Map<string, Argument[]>();
  for (const child of grandchildrenOf(element, 'Arguments')) {
    const inner = childrenOf(child);
    // An argument that holds elements has one value for each of them; otherwise it is its own
    // single value.
    const values = (inner.length > 0 ? inner : [child]).map((item) => ({
      text: textOf(item),
      attributes: Object.fromEntries(Array.from(item.attributes, ({ name, value }) => [name, value])),
    }));
    const name = read(child, 'name');
    // Appended and not replaced: Day with "Mo" and then Day with "Tu" gives both, in document
    // order.
    args.set(name, [...(args.get(name) ?? []), ...values]);
  }
  return args;
}

/** Such as `<Options><Option type="limit">1</Option></Options>`. */
function namedTexts(element: Element, group: string, key: string, resourceType = ''): ReadonlyMap<string, string> {
  const children = grandchildrenOf(element, group).filter((child) => read(child, 'resourceType') === resourceType);
  return new Map(children.map((child) => [read(child, key), textOf(child)]));
}

function parse(text: string): Element {
  try {
    // The handler makes the parser throw at an error, so that a document cut off halfway isn't
    // taken for a whole one.
    const { documentElement } = new DOMParser({ onError: onErrorStopParsing }).parseFromString(text, 'text/xml');
    if (documentElement) return documentElement;
  } catch {
    // Refused below.
  }
  throw new Refusal(HttpStatus.BadRequest, 'The document is not XML');
}

function grandchildrenOf(element: Element, name: string): Element[] {
  return childrenOf(element, name).flatMap((child) => childrenOf(child));
}

function childrenOf(element: Element, name?: string): Element[] {
  // The child nodes also include the white space and comments between elements.
  return Array.from(element.childNodes).filter(
    (node): node is Element => node.nodeType === node.ELEMENT_NODE && (!name || (node as Element).localName === name),
  );
}

function read(element: Element, attribute: string): string {
  return element.getAttribute(attribute) ?? '';
}

function textOf(element: Element): string {
  return element.textContent ?? '';
}
