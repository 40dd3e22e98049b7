/*
 * Adds the media concerned to an MWError and prints the whole as one line for logs. Failures of
 * unknown shape enter through the static method, which takes their details over and keeps the
 * original as the underlying error.
 */
import { MWError, nameErrorType } from '../core/errors';
import type { MWErrorType } from '../core/errorTypes';
import { stringify } from '../core/stringify';
import type { MediaObject } from '../model/media/MediaObject';

export class PlayerError extends MWError {
  override readonly name: string = 'PlayerError';

  constructor(
    type: MWErrorType,
    message?: string,
    code?: string | number,
    extra?: unknown,
    readonly media?: MediaObject,
  ) {
    super(type, message, code, extra);
  }

  static of(failure: unknown, media?: MediaObject): PlayerError {
    const { type, message, code, extra } = MWError.fromUnknown(failure);
    return new PlayerError(type, message, code, extra, media).setUnderlyingError(failure);
  }

  override toString(): string {
    const { type, message, code, extra, media } = this;
    const details = Object.entries({ message, errorCode: code, extra, mediaId: media?.id })
      .filter(([, value]) => value)
      .map(([name, value]) => ` ${name}=${typeof value === 'string' ? value : stringify(value)}`);
    return `[PlayerError] type=${nameErrorType(type)}(${type})${details.join('')}`;
  }
}
