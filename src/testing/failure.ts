import { MWErrorType } from '../core/errorTypes';

/** What an `MWError` of this kind matches. */
export function failure(type: keyof typeof MWErrorType): { type: MWErrorType } {
  return { type: MWErrorType[type] };
}
