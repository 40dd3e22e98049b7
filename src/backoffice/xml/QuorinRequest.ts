import type { HttpMethods } from '../core/http/httpVocabulary';
import type { Persistence } from '../core/http/sendPersistently';
import type { QueryFacts } from './QueryFacts';

export interface QuorinRequest extends Pick<Persistence, 'doNotRepeat'> {
  readonly method: `${HttpMethods}`;
  /** Below the address of the back office. Queries have none: what they ask for stands in the document. */
  readonly path?: string;
  /** The document, as text. */
  readonly body?: string;
  /** The document or its answer holds a PIN, a token or what was searched for, so neither is logged. */
  readonly secret?: boolean;
}

/** Called anew after a reload of the capabilities, to ask for what is offered now. */
export type Question = (facts: QueryFacts) => QuorinRequest;
