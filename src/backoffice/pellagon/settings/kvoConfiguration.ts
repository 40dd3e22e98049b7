import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, numberOf, textOf } from '../../../core/lenient';
import { DAY_MS, SECOND_MS } from '../../../core/time';
import type { KvoConfiguration } from '../../core/adapter/LifecycleOperations';
import { parseJsonText } from '../jsonText';
import { SupportedQdxUserPropertyKey } from '../protocol/vocabulary';
import { propertyTextsOf } from './UserProperties';

/** Nothing where the operator wants no reports. `opName` is what the service of the reports calls the operator. */
export function kvoConfigurationFromJson(answer: Fields, opName: string, nowMs: number): KvoConfiguration | undefined {
  const endpoint = fieldsOf(parseJsonText(propertyTextsOf(answer)[SupportedQdxUserPropertyKey.KvoEndpoint]));
  if (!endpoint.url) return undefined;
  return {
    enabled: endpoint.enabled === true,
    url: textOf(endpoint.url),
    version: idOf(endpoint.version),
    maxBatch: numberOf(endpoint.maxBatch),
    maxPeriod: numberOf(endpoint.maxPeriod),
    magicID: idOf(endpoint.magicID),
    opName,
    expiresAtMs: nowMs + (numberOf(endpoint.refreshPeriod) * SECOND_MS || DAY_MS),
  };
}
