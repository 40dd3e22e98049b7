/*
 * Builds a complete HTML page for signing in as a plain reply object: the title and status message
 * come first, and any markup the caller passes follows them.
 */
import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';

/**
 * Contains no form element, so a page that uses these fields has to wrap them in one. The button
 * submits `decision=approve` together with `username` and `password`.
 */
export const CREDENTIALS_FIELDS = `<label>User name <input name="username" autocomplete="username" autocapitalize="none"></label>
  <label>Password <input name="password" type="password" autocomplete="current-password"></label>
  <button name="decision" value="approve">Sign in</button>`;

/** A page of the sign-in service. Nothing is escaped: pass only what is known to be safe. */
export function signInPage(title: string, status: number, message: string, content = ''): Reply {
  const body = `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  :root { color-scheme: dark; font: 18px/1.5 system-ui, sans-serif; }
  body { max-width: 22rem; margin: 3rem auto; padding: 0 1rem; }
  form, label { display: grid; gap: 0.4rem; margin-bottom: 0.6rem; }
  input, button { font: inherit; padding: 0.5rem; }
</style>
<h1>${title}</h1>
<p role="status">${message}</p>
${content}
</html>`;
  return { status, headers: { [RequestHeadersKeys.ContentType]: 'text/html; charset=utf-8' }, body };
}
