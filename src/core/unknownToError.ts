import { MWError, messageOf } from './errors';

/** An error with a readable message. `message` names what failed, for a value that has none of its own. */
export function unknownToError(value: unknown, message?: string): Error {
  if (value instanceof Error && value.message) return value;
  if (value instanceof MWError) {
    return new MWError(value.type, message ?? String(value), value.code, value.extra).setUnderlyingError(value);
  }
  return MWError.fromUnknown(value, message ?? (messageOf(value) || 'Unknown error'));
}
