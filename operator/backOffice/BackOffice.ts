import type { Vrx8Endpoints } from '../../src/backoffice/core/wire/endpoints';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/wire/http';
import type { Account } from '../accounts';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader, languageOf, listParameter } from '../server/request';
import type { EndpointMatch } from '../server/wireRouting';
import { callHandler } from '../server/wireRouting';
import { accountHandlers } from './accountHandlers';
import { activityHandlers } from './activityHandlers';
import type { BackOfficeHandlers } from './call';
import { catalogueHandlers } from './catalogueHandlers';
import { Household } from './Household';
import { playbackHandlers } from './playbackHandlers';

const HANDLERS: BackOfficeHandlers = {
  ...accountHandlers,
  ...activityHandlers,
  ...catalogueHandlers,
  ...playbackHandlers,
};

interface Options {
  readonly origin: string;
  readonly clock: Clock;
  readonly catalogue: Catalogue;
  readonly findAccount: (token: string) => Promise<Account | undefined>;
}

/** The JSON back office. None of it answers without a valid session token. */
export class BackOffice {
  private readonly households = new Map<Account, Household>();

  constructor(private readonly options: Options) {}

  async answer(match: EndpointMatch<typeof Vrx8Endpoints>, request: OperatorRequest): Promise<Reply> {
    const { origin, clock, catalogue, findAccount } = this.options;
    const account = await findAccount(findHeader(request, RequestHeadersKeys.XSSession) ?? '');
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'No valid session token');

    const fields = request.query.has('fields') ? listParameter(request.query, 'fields') : undefined;
    const view = { origin, language: languageOf(request), fields };
    const household = this.getHousehold(account);
    return jsonReply(callHandler(HANDLERS, match, { request, household, catalogue, view, nowMs: clock.nowMs() }));
  }

  private getHousehold(account: Account): Household {
    const household = this.households.get(account) ?? new Household(account);
    this.households.set(account, household);
    return household;
  }
}
