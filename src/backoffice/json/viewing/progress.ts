import { fieldsOf, numberOf } from '../../../core/lenient';

/** In seconds; -1 when there is none. */
export function bookmarkFromJson(json: unknown): number {
  return numberOf(fieldsOf(json).progress, -1);
}

export function continueWatchingProgressFilter(progress: number): boolean {
  return progress > 0.05 && progress <= 0.95;
}
