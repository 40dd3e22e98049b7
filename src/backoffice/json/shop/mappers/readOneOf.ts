import { textOf } from '../../../../core/lenient';
import type { WireRecord } from '../../../../core/wire';

/** Operators write them differently: "GracePeriod" or "GRACE_PERIOD", "Cancelled" or "canceled". */
export function findOneOf<Value extends string>(
  value: unknown,
  values: Readonly<Record<string, Value>>,
): Value | undefined {
  const letters = lettersOf(value);
  return Object.values(values).find((known) => lettersOf(known) === letters);
}

/** For what can't be guessed. `values` is an enumeration. */
export function readOneOf<Value extends string>(
  wire: WireRecord,
  name: string,
  values: Readonly<Record<string, Value>>,
): Value {
  const value = findOneOf(wire.fields[name], values);
  if (value === undefined) throw wire.error(name, 'expected a known one');
  return value;
}

function lettersOf(value: unknown): string {
  return textOf(value).toLowerCase().replace(/[ _-]/g, '').replace('cancelled', 'canceled');
}
