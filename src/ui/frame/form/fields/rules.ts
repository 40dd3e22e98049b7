import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import type { FieldFaults, FormData, FormField, FormValue } from './FormField';

/** Told beside the fields. Whoever checks or sends what was entered rejects with it. */
export class RefusedEntriesError extends MWError {
  constructor(readonly faults: FieldFaults) {
    super(MWErrorType.ValidationError, `Refused: ${Object.keys(faults)}`);
  }
}

export function isEmptyValue(value: FormValue): boolean {
  return value === undefined || value === '';
}

export function findFaults(fields: readonly FormField[], values: FormData): FieldFaults {
  const faults: Record<string, string> = {};
  for (const { dataKey, validator } of fields) {
    const fault = validator?.(values);
    if (fault) faults[dataKey] = fault;
  }
  return faults;
}
