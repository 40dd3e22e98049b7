import type Provider from 'oidc-provider';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/wire/http';
import { findAccountByCredentials } from '../accounts';
import type { Reply } from '../reply';
import type { OperatorRequest } from '../server/request';
import { FULL_SCOPE, saveGrant } from './grants';

/** The page on which a viewer lets in, or turns away, the device that shows a code. */
export async function answerDeviceApproval(provider: Provider, request: OperatorRequest): Promise<Reply> {
  const isDecision = request.method === 'POST';
  const fields = isDecision ? new URLSearchParams(request.body) : request.query;
  // Letters only, which also makes it safe to write into the page.
  const userCode = (fields.get('user_code') ?? '').toUpperCase().replace(/[^A-Z]/g, '');
  if (!isDecision) return page(HttpStatus.Ok, 'Enter the code that your television shows.', form(userCode));

  const code = await provider.DeviceCode.findByUserCode(userCode);
  if (!code || code.accountId || code.error) {
    return page(HttpStatus.NotFound, 'This code is unknown or has expired.', form(userCode));
  }

  if (fields.get('decision') === 'deny') {
    await Object.assign(code, { error: 'access_denied' }).save();
    return page(HttpStatus.Ok, 'The television was not signed in.');
  }

  const account = findAccountByCredentials(fields.get('username'), fields.get('password'));
  if (!account) return page(HttpStatus.Unauthorized, 'Wrong user name or password.', form(userCode));

  const grantId = await saveGrant(provider, account);
  await Object.assign(code, { accountId: account.id, grantId, scope: FULL_SCOPE }).save();
  return page(HttpStatus.Ok, 'Your television is signed in. You can close this page.');
}

function form(userCode: string): string {
  return `<form method="post">
  <label>Code <input name="user_code" value="${userCode}" autocomplete="off" required></label>
  <label>User name <input name="username" autocomplete="username" autocapitalize="none"></label>
  <label>Password <input name="password" type="password" autocomplete="current-password"></label>
  <button name="decision" value="approve">Sign in</button>
  <button name="decision" value="deny">This is not my television</button>
</form>`;
}

function page(status: number, message: string, content = ''): Reply {
  const body = `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Sign in your television</title>
<style>
  :root { color-scheme: dark; font: 18px/1.5 system-ui, sans-serif; }
  body { max-width: 22rem; margin: 3rem auto; padding: 0 1rem; }
  form, label { display: grid; gap: 0.4rem; margin-bottom: 0.6rem; }
  input, button { font: inherit; padding: 0.5rem; }
</style>
<h1>Sign in your television</h1>
<p role="status">${message}</p>
${content}
</html>`;
  return { status, headers: { [RequestHeadersKeys.ContentType]: 'text/html; charset=utf-8' }, body };
}
