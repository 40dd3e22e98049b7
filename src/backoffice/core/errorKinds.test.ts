import { expect, it } from 'vitest';
import { CodeLoadError, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { isTimeout, mayBeDone, mayPass } from './errorKinds';
import { BadStatusError, errorFromStatus } from './http/errorFromStatus';
import { retype } from './retype';

const of = (type: MWErrorType, code?: string | number) => new MWError(type, '', code);
const status = (code: number, json: unknown = {}) => errorFromStatus(code, json);
const reason = { errors: [{ errorCode: 'UpgradeError' }] };
const { NetworkNoConnection, HttpTimeout, ParsingError, UnknownError, SSOUnavailableError, SSOUnauthorized } =
  MWErrorType;

it.each([
  // what was met, whether it may pass, even a fault, and whether what was asked for may have been done
  ['no network', of(NetworkNoConnection), true, true, true],
  ['a time-out', of(HttpTimeout), true, true, true],
  ['a page of a gateway, with a good status', new BadStatusError(502, ParsingError), true, true, true],
  ['a service that has waited too long for the request', status(408), true, true, true],
  ['"too many requests"', status(429), true, true, true],
  ['an overloaded gateway', status(503, reason), true, true, true],
  ['a sign-in service that is away, whatever it was told', retype(status(400), SSOUnavailableError), true, true, true],
  ['code that is gone from the server', new CodeLoadError(new TypeError('Failed to fetch')), true, true, true],
  ['a fault of the service', status(500, reason), false, true, true],
  ['an answer that can not be read', of(ParsingError), false, true, true],
  ['a status without a reason', status(400), false, false, true],
  ['a fault of our own', new TypeError('x is undefined'), false, false, true],
  ['an adapter that only says that it failed', retype(status(504), UnknownError), true, true, true],
  ['a refusal with its reason', status(400, reason), false, false, false],
  ['a refusal with a good status', of(MWErrorType.BOBadResponse, 'EAny'), false, false, false],
  ['a refusal that only has a number', of(UnknownError, 9000), false, false, false],
  ['a refusal in terms of the operation', retype(status(403), MWErrorType.TransactionFailed), false, false, false],
  ['a session that is lost, in an outage', retype(status(503), SSOUnauthorized), false, false, false],
])('judges %s', (_, error, passes, passesAsFault, isOpen) => {
  expect([mayPass(error), mayPass(error, true), mayBeDone(error)]).toEqual([passes, passesAsFault, isOpen]);
});

it.each([
  ['nobody waited', retype(of(HttpTimeout), UnknownError), true],
  ['the gateway has not waited', status(504), true],
  ['the gateway found nobody', status(502), false],
])('tells where the answer may yet come: %s', (_, error, answer) => {
  expect(isTimeout(error)).toBe(answer);
});
