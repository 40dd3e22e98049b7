/*
 * Checks the text that getErrorMessage picks for an error, at a plain sign-in and when a session
 * goes to another device.
 */
import { expect, it } from 'vitest';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Translate } from '../../i18n/i18n';
import { getErrorMessage } from './loginErrors';

/**
 * Echoes the key, followed by the error code if one is given, so the tests compare keys and not
 * translations.
 */
const t = ((key: string, { errorCode }: { errorCode?: number } = {}) =>
  `${key} ${errorCode ?? ''}`.trim()) as Translate;

it.each([
  ['SSONoLoginParams', 'common.invalidCredentials', 'common.invalidCredentialsAndUserCode'],
  ['SSOSessionTransferUnauthorized', 'common.invalidUserCode', 'common.invalidUserCode'],
  ['SSOUnauthorized', 'common.invalidCredentials', 'common.invalidCredentials'],
  ['BOUnavailableError', '', ''],
  ['SSOAuthorizationPending', '', ''],
  ['SSOCanceledByUser', '', ''],
] as const)('%s reads "%s" at a sign-in, and "%s" for another device', (type, ...texts) => {
  const error = new MWError(MWErrorType[type]);
  // Only SSONoLoginParams reads differently for another device, where it means that the user code
  // is missing as well.
  expect([getErrorMessage(error, t), getErrorMessage(error, t, true)]).toEqual(texts);
});

it('names what it has no words for by its code', () => {
  const type = MWErrorType.SSOSessionTransferUnexpectedError;
  expect(getErrorMessage(new MWError(type), t)).toBe(`common.unexpectedAuthError ${type}`);
});
