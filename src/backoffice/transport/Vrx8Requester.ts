import type { JsonRequest } from '../core/http/JsonRequest';
import type { JsonAnswer } from '../core/http/JsonRequester';
import { JsonRequester } from '../core/http/JsonRequester';
import { lastAnswers } from '../core/lastAnswers';
import { Vrx8Query, Vrx8Service } from './protocol/paths';

/** Talks to the JSON back office. After a change of the account the next start must not begin with what was before. */
export class Vrx8Requester extends JsonRequester {
  override async send(request: JsonRequest): Promise<JsonAnswer> {
    if (!changesAccount(request)) return super.send(request);
    const noteChange = () => void lastAnswers.noteChange(`${request.api}`);
    // Before, because the device may be switched off at once; after, because of what was answered meanwhile.
    noteChange();
    return super.send(request).finally(noteChange);
  }
}

/** All that decides how a start goes on, unlike what a viewer watches or wants to watch. */
function changesAccount({ api, method, query }: JsonRequest): boolean {
  const isOfAccount = api === Vrx8Service.Accounts || api === Vrx8Service.DeviceManager;
  return isOfAccount && method !== 'GET' && query !== Vrx8Query.CheckPin;
}
