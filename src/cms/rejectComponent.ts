import { Log } from '../core/log';
import type { ComponentType } from './componentTypes';

export const PAGE_MAPPER_TAG = 'PageMapper';

/** Says why a component is left out of its page. */
export function rejectComponent(type: ComponentType, fault: string, ...details: unknown[]): null {
  Log.error(PAGE_MAPPER_TAG, `Component of type ${type} with ${fault}`, ...details);
  return null;
}
