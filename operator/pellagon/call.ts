import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { CommandName } from '../../src/backoffice/pellagon/protocol/commands';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Household } from '../household/Household';
import type { Language } from '../language';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import type { Shop } from '../shop/Shop';
import type { Whereabouts } from '../trouble/trouble';
import type { Access } from './Access';
import type { Leases } from './Leases';

/** What a household may see, and at which moment. Nobody says in which language: it is the account's. */
export interface Viewing {
  readonly origin: string;
  readonly kvoEndpoint: JsonRecord;
  readonly catalogue: Catalogue;
  readonly shop: Shop;
  readonly household: Household;
  readonly language: Language;
  readonly nowMs: number;
}

/** One command of a device that is signed in. */
export interface Call extends Viewing {
  readonly query: URLSearchParams;
  readonly readBody: () => JsonRecord;
  readonly deviceId: string;
  readonly whereabouts: Whereabouts;
  readonly access: Access;
  readonly leases: Leases;
}

/** These come before there is a session, or end it. */
export type SignInCommandName = 'login' | 'stblogin' | 'logout';

/** A command answers what stands beside its status. */
export type CommandHandlers = {
  readonly [Name in Exclude<CommandName, SignInCommandName>]: (call: Call) => JsonRecord | undefined;
};

export function textIn({ query }: Pick<Call, 'query'>, name: string): string {
  const text = query.get(name);
  if (text) return text;
  throw new Refusal(HttpStatus.BadRequest, `${name}: expected a text`);
}

export function numberIn({ query }: Pick<Call, 'query'>, name: string): number {
  const number = Number(query.get(name) || Number.NaN);
  if (number >= 0) return number;
  throw new Refusal(HttpStatus.BadRequest, `${name}: expected a number`);
}

export function optionalNumberIn(call: Pick<Call, 'query'>, name: string): number | undefined {
  return call.query.has(name) ? numberIn(call, name) : undefined;
}

/** These services have no empty lists. */
export function unlessEmpty<Item>(list: readonly Item[]): readonly Item[] | null {
  return list.length > 0 ? list : null;
}
