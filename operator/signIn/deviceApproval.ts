/*
 * Lets a viewer decide in a browser about a device that is waiting with a code. A GET shows the
 * form, filled in from the query if it holds a code, and a POST carries the decision. The decision
 * is written onto the provider's own device code record, where the device's next poll finds it.
 * The back office approves codes through the same lookup and approval functions.
 */
import type Provider from 'oidc-provider';
import type { DeviceCode } from 'oidc-provider';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { AccountDirectory } from '../AccountDirectory';
import type { Account } from '../accounts';
import type { Reply } from '../reply';
import type { OperatorRequest } from '../server/request';
import { FULL_SCOPE, saveGrant } from './grants';
import { CREDENTIALS_FIELDS, signInPage } from './page';

/** The page on which a viewer lets in, or turns away, the device that shows a code. */
export async function answerDeviceApproval(
  provider: Provider,
  accounts: AccountDirectory,
  request: OperatorRequest,
): Promise<Reply> {
  const isDecision = request.method === 'POST';
  const fields = isDecision ? new URLSearchParams(request.body) : request.query;
  const userCode = lettersOf(fields.get('user_code') ?? '');
  if (!isDecision) return page(HttpStatus.Ok, 'Enter the code that your television shows.', form(userCode));

  const code = await findWaitingCode(provider, userCode);
  // The lookup also returns expired codes, so expiry is tested here. A code already decided counts
  // as unknown.
  if (!code || code.isExpired) {
    return page(HttpStatus.NotFound, 'This code is unknown or has expired.', form(userCode));
  }

  if (fields.get('decision') === 'deny') {
    // The saved error answers the device's next poll, and it also stops the code from being
    // decided again. No credentials are needed to refuse.
    await Object.assign(code, { error: 'access_denied' }).save();
    return page(HttpStatus.Ok, 'The television was not signed in.');
  }

  const account = accounts.findByCredentials(fields.get('username'), fields.get('password'));
  if (!account?.isActivated) return page(HttpStatus.Unauthorized, 'Wrong user name or password.', form(userCode));

  await approveCode(provider, code, account);
  return page(HttpStatus.Ok, 'Your television is signed in. You can close this page.');
}

/** A code on which nobody has decided yet. It may have expired. */
export async function findWaitingCode(provider: Provider, userCode: string): Promise<DeviceCode | undefined> {
  // Without `ignoreExpiration` a late code could not be told from an unknown one. Callers must
  // check `isExpired` themselves.
  const code = await provider.DeviceCode.findByUserCode(lettersOf(userCode), { ignoreExpiration: true });
  return code?.accountId || code?.error ? undefined : code;
}

export async function approveCode(provider: Provider, code: DeviceCode, account: Account): Promise<void> {
  // The grant must be saved first, since the code refers to it by id. The full scope replaces
  // whatever the device asked for.
  const grantId = await saveGrant(provider, account);
  await Object.assign(code, { accountId: account.id, grantId, scope: FULL_SCOPE }).save();
}

/** Forgives case and hyphens, and makes the code safe to write into the page. */
function lettersOf(userCode: string): string {
  // "bcdf-ghjk" becomes "BCDFGHJK". Digits, quotes and angle brackets are dropped too, so `form`
  // can insert the result unescaped.
  return userCode.toUpperCase().replace(/[^A-Z]/g, '');
}

function form(userCode: string): string {
  return `<form method="post">
  <label>Code <input name="user_code" value="${userCode}" autocomplete="off" required></label>
  ${CREDENTIALS_FIELDS}
  <button name="decision" value="deny">This is not my television</button>
</form>`;
}

function page(status: number, message: string, content?: string): Reply {
  return signInPage('Sign in your television', status, message, content);
}
