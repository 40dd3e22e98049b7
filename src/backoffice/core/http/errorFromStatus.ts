import type { FieldError } from '../../../core/errors';
import { MWError, ValidationError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf, textOf } from '../../../core/lenient';
import { isRecord } from '../../../core/wire';
import { HttpStatus } from './httpVocabulary';

/** A status without a meaning of its own. */
export class BadStatusError extends MWError {
  constructor(
    readonly status: number,
    type = MWErrorType.BOBadResponse,
    message = `Status ${status}`,
  ) {
    super(type, message);
  }
}

/** The body is read leniently: whatever a failing server sends, its status still decides the kind. */
export function errorFromStatus(status: number, json: unknown): MWError {
  const body = fieldsOf(json);
  const message = textOf(body.message);
  const firstError = getFirstError(body);
  const code = firstError?.errorCode;

  switch (status) {
    case HttpStatus.BadRequest: {
      const isOwnVerdict = (body.statusCode ?? body.code) === MWErrorType.HttpBadRequest;
      if (isOwnVerdict) return new MWError(MWErrorType.HttpBadRequest, message, code, firstError);
      if (!firstError) return new BadStatusError(status, MWErrorType.BOBadResponse, message || undefined);
      return new MWError(MWErrorType.BOBadResponse, message, code, firstError);
    }
    case HttpStatus.Unauthorized:
      return new MWError(MWErrorType.BOInvalidAuthentication, message);
    case HttpStatus.Forbidden:
      return new MWError(MWErrorType.HttpForbidden, message, code, body.status);
    case HttpStatus.NotFound:
      return new MWError(MWErrorType.HttpNotFound, message, code);
    case HttpStatus.Conflict:
      return new MWError(MWErrorType.HttpConflict, textOf(body.error) || message, code);
    case HttpStatus.UnprocessableEntity:
      return Array.isArray(body.errors)
        ? new ValidationError(body.errors.filter(isRecord).map(fieldErrorOf))
        : new MWError(MWErrorType.HttpUnprocessableEntity, message);
    default:
      return new BadStatusError(status);
  }
}

/** A gateway may send its page with a good status, which would count as done, or as an empty list. */
export function assertNoPage(text: string): void {
  if (/^\s*</.test(text)) throw new BadStatusError(HttpStatus.BadGateway);
}

/** What a payment provider finds wrong has a code of its own in place of the usual one. */
function fieldErrorOf(entry: Fields): FieldError {
  return { ...entry, errorCode: textOf(entry.errorCode) };
}

/** The first entry of an error body that has a code. */
function getFirstError(body: unknown): FieldError | undefined {
  const { errors } = fieldsOf(body);
  return Array.isArray(errors) ? errors.find(isFieldError) : undefined;
}

function isFieldError(entry: unknown): entry is FieldError {
  return isRecord(entry) && typeof entry.errorCode === 'string' && entry.errorCode !== '';
}
