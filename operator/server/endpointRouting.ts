/*
 * Finds the row of an endpoint table that fits a request's method and path, and calls the handler
 * of the same name with the decoded path parameters. Matching and calling are separate steps, so a
 * caller can know the endpoint's name before anything is run.
 */
import { unescape as decodeLeniently } from 'node:querystring';
import type { Endpoint, PathParameter } from '../../src/backoffice/core/http/endpoint';
import { TENANT } from '../deployment';
import type { OperatorRequest } from './request';

type EndpointTable = Readonly<Record<string, Endpoint>>;

/** One handler for each row, so that a row without one does not compile. A handler answers the JSON to send. */
export type Handlers<Table extends EndpointTable, Context> = {
  /**
   * The keys of `values` are derived from the row's path, so a handler can't ask for a parameter
   * that its path lacks.
   */
  readonly [Name in keyof Table]: (
    context: Context,
    values: Readonly<Record<PathParameter<Table[Name]['path']>, string>>,
  ) => unknown;
};

export interface EndpointMatch<Table extends EndpointTable> {
  readonly name: keyof Table & string;
  /** The parameters of the path, decoded. */
  readonly values: Readonly<Record<string, string>>;
}

/** Another tenant's address matches nothing. */
export function matchEndpoint<Table extends EndpointTable>(
  table: Table,
  request: OperatorRequest,
): EndpointMatch<Table> | undefined {
  // The path starts with a slash, so the first piece is empty and skipped: `/cms/x/pages/home`
  // gives the api `cms`, the tenant `x` and the segments `pages` and `home`.
  const [, api, tenant, ...segments] = request.path.split('/');
  if (tenant !== TENANT) return undefined;
  // The first fitting row wins, so a row with a parameter must come after one with a fixed word in
  // that place.
  for (const [name, endpoint] of Object.entries(table)) {
    const values = endpoint.api === api && endpoint.method === request.method && matchPath(endpoint.path, segments);
    // A path without parameters yields `{}`, which is truthy and so counts as a match.
    if (values) return { name, values };
  }
  return undefined;
}

export function callHandler<Table extends EndpointTable, Context>(
  handlers: Handlers<Table, Context>,
  { name, values }: EndpointMatch<Table>,
  context: Context,
): unknown {
  // Passes on whatever the handler returns, so a promise is left for the caller to await.
  return handlers[name](context, values);
}

/**
 * Compares piece by piece: `pages/:id` with the segments `pages` and `a%20b` gives `{ id: 'a b'
 * }`. Fixed parts are compared without decoding.
 */
function matchPath(pattern: string, segments: readonly string[]): Record<string, string> | undefined {
  const parts = pattern.split('/');
  if (parts.length !== segments.length) return undefined;
  const values: Record<string, string> = {};
  for (const [index, part] of parts.entries()) {
    const segment = segments[index];
    // An empty segment can't fill a parameter; it falls through to the comparison and fails there.
    // The lenient decoder doesn't throw on a malformed escape, as `decodeURIComponent` would.
    if (segment && part.startsWith(':')) values[part.slice(1)] = decodeLeniently(segment);
    else if (segment !== part) return undefined;
  }
  return values;
}
