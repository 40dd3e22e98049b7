import { MWError } from '../core/errors';
import type { MWErrorType } from '../core/errorTypes';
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

  static of(failure: unknown, media: MediaObject): PlayerError {
    const { type, message, code, extra } = MWError.fromUnknown(failure);
    return new PlayerError(type, message, code, extra, media).setUnderlyingError(failure);
  }
}
