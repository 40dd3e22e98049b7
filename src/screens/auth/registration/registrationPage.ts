import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { unknownToError } from '../../../core/unknownToError';
import { isRecord } from '../../../core/wire';
import { isApple } from '../../../platform/flags';
import { WEB_VIEW_SEND_FUNCTION } from '../../../platform/webViews';

/** How the viewer left the operator's own registration page. */
export type RegistrationOutcome =
  | { readonly kind: 'registered'; readonly userName: string }
  | { readonly kind: 'guest' }
  | { readonly kind: 'cancelled' };

/** What the page calls. */
const webViewApiJavaScript = `
window.kelvora = {
  finishRegistration: function (userName) {
    window.${WEB_VIEW_SEND_FUNCTION}(JSON.stringify({ userName: userName || '' }));
  },
  cancelRegistration: function () {
    window.${WEB_VIEW_SEND_FUNCTION}('{}');
  },
  guestMode: function () {
    window.${WEB_VIEW_SEND_FUNCTION}(JSON.stringify({ guestMode: true }));
  }
};
`;

/** Throws a `ParsingError` for what the page's functions would not send. */
export function readRegistrationOutcome(message: string): RegistrationOutcome {
  const { userName, guestMode } = parseRecord(message);
  if (typeof userName === 'string') return { kind: 'registered', userName };
  if (userName != null) throw unreadable('the user name is no text');
  return { kind: guestMode ? 'guest' : 'cancelled' };
}

function parseRecord(message: string): Readonly<Record<string, unknown>> {
  let json: unknown;
  try {
    json = JSON.parse(message);
  } catch (error) {
    throw unreadable(unknownToError(error).message);
  }
  if (!isRecord(json)) throw unreadable('not a record');
  return json;
}

function unreadable(reason: string): MWError {
  return new MWError(MWErrorType.ParsingError, `Error parsing web view message data: ${reason}`);
}

/** Apple's web view loses the part behind the "#", so a script puts it back when the page has loaded. */
export function prepareRegistrationPage(url: string, losesHash = isApple): { address: string; script: string } {
  if (!losesHash) return { address: url, script: webViewApiJavaScript };
  const [address = '', hash] = url.split('#');
  return { address, script: webViewApiJavaScript + createHashParamsWorkaroundJavaScript(hash) };
}

const ESCAPED = new Map([
  ['\n', '\\n'],
  ['\r', '\\r'],
  ['\u2028', '\\u2028'],
  ['\u2029', '\\u2029'],
]);

/** The text comes from an address: none of it may run as a script. */
function createHashParamsWorkaroundJavaScript(hash?: string): string {
  if (!hash) return '';
  const literal = hash.replace(/['\\\n\r\u2028\u2029]/g, (character) => ESCAPED.get(character) ?? `\\${character}`);
  return `window.location.hash = '${literal}';`;
}
