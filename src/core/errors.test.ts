import { expect, it } from 'vitest';
import { MWError, ValidationError } from './errors';
import { MWErrorType } from './errorTypes';
import { unknownToError } from './unknownToError';

it('passes its own errors on as they are, and wraps anything else with its cause', () => {
  const own = new ValidationError([{ field: 'email', errorCode: 'NotEmpty' }]);
  const foreign = { status: 7 };

  expect(MWError.fromUnknown(own)).toBe(own);
  expect(MWError.cast(new Error('plain'))).toBeUndefined();
  expect(MWError.fromUnknown(foreign)).toMatchObject({
    type: MWErrorType.UnknownError,
    message: '{"status":7}',
    underlyingError: foreign,
  });
});

it('gives a message to what has none, without losing its kind', () => {
  expect(unknownToError(new Error('declined'), 'Payment error').message).toBe('declined');
  expect(unknownToError(undefined, 'Payment error').message).toBe('Payment error');
  expect(unknownToError(new MWError(MWErrorType.HttpConflict))).toMatchObject({
    type: MWErrorType.HttpConflict,
    message: 'HttpConflict (409)',
  });
});
