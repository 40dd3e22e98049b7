import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { nameQuery } from '../../src/backoffice/xml/protocol/queryNames';
import type { AccountRecord } from '../AccountDirectory';
import type { Reply } from '../reply';
import { Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader } from '../server/request';

/** The XML back office. So far it knows who asks, and answers nothing. */
export class XmlBackOffice {
  constructor(private readonly findAccount: (token: string) => Promise<AccountRecord | undefined>) {}

  /** Queries have no path. */
  async answer(path: string, request: OperatorRequest): Promise<Reply> {
    const [, token = ''] = findHeader(request, RequestHeadersKeys.Authorization)?.split('"') ?? [];
    if (!(await this.findAccount(token))) throw new Refusal(HttpStatus.Unauthorized, 'No valid session token');
    throw new Refusal(HttpStatus.NotFound, `No answer to ${nameQuery(request.body, path) ?? 'this request'}`);
  }
}
