import type { ValidationErrorCode } from './errorTypes';
import { MWErrorType } from './errorTypes';
import { stringify } from './stringify';

let typeNames: ReadonlyMap<number, string> = new Map();

/** For the log, which tells only their numbers until then. */
export async function loadErrorNames(): Promise<void> {
  typeNames = (await import('./errorNames')).errorNames;
}

export function nameErrorType(type: MWErrorType): string {
  return typeNames.get(type) ?? 'MWError';
}

/** What every service rejects with. Catchers go by `type`; the message is technical English, meant for the log. */
export class MWError extends Error {
  override readonly name: string = 'MWError';
  underlyingError?: unknown;

  constructor(
    readonly type: MWErrorType,
    message = '',
    /** The code that a back office or a payment gateway answered. */
    readonly code?: string | number,
    readonly extra?: unknown,
  ) {
    super(message);
  }

  static cast(value: unknown): MWError | undefined {
    return value instanceof MWError ? value : undefined;
  }

  static fromUnknown(value: unknown, message?: string): MWError {
    if (value instanceof MWError) return value;
    return new MWError(MWErrorType.UnknownError, message ?? messageOf(value)).setUnderlyingError(value);
  }

  setUnderlyingError(error: unknown): this {
    this.underlyingError = error;
    return this;
  }

  override toString(): string {
    return `${nameErrorType(this.type)} (${this.type})${this.message && `: ${this.message}`}`;
  }
}

export interface FieldError {
  readonly field?: string;
  readonly errorCode: ValidationErrorCode | string;
}

export class ValidationError extends MWError {
  constructor(
    readonly errors: readonly FieldError[],
    message?: string,
  ) {
    super(MWErrorType.ValidationError, message);
  }
}

export class AccountNotActivatedError extends MWError {
  constructor(
    readonly username: string,
    message?: string,
  ) {
    super(MWErrorType.AccountNotActivated, message);
  }
}

export class MWOrderError extends MWError {}

/** Code did not arrive. Older browsers remember a failed `import()`, so only a restart of the scripts fetches it. */
export class CodeLoadError extends MWError {
  constructor(cause: unknown) {
    super(MWErrorType.InitializationFailed, messageOf(cause));
    this.setUnderlyingError(cause);
  }
}

/** For an operation that this device, back office or build does not offer. */
export function notSupported(operation: string): MWError {
  return new MWError(MWErrorType.NotSupported, `${operation} is not supported`);
}

export function invalidParameter(message: string): MWError {
  return new MWError(MWErrorType.InvalidParameter, message);
}

export function isErrorOfType(value: unknown, ...types: readonly MWErrorType[]): value is MWError {
  return value instanceof MWError && types.includes(value.type);
}

export function isNotSupportedError(value: unknown): boolean {
  return isErrorOfType(value, MWErrorType.NotSupported);
}

export function messageOf(value: unknown): string {
  return value instanceof Error ? value.message : stringify(value);
}
