import type { WireRecord } from '../../../../core/wire';

/** For what can't be guessed. `values` is an enumeration. */
export function readOneOf<Value extends string>(
  wire: WireRecord,
  name: string,
  values: Readonly<Record<string, Value>>,
): Value {
  const value = Object.values(values).find((known) => known === wire.fields[name]);
  if (value === undefined) throw wire.error(name, 'expected a known one');
  return value;
}
