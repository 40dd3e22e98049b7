/**
 * A deep copy that keeps classes, getters and cycles. What is no data (functions, promises, errors) is shared with
 * the original.
 */
export function clone<Value>(value: Value): Value {
  return copyOf(value, new Map()) as Value;
}

function copyOf(value: unknown, copies: Map<object, unknown>): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (copies.has(value)) return copies.get(value);
  // Each copy is noted before it is filled, so that a member that leads back to it finds it.
  const noted = <Copy>(copy: Copy): Copy => {
    copies.set(value, copy);
    return copy;
  };

  if (value instanceof Date) return noted(new Date(value));
  if (Array.isArray(value)) {
    const list = noted<unknown[]>([]);
    for (const item of value) list.push(copyOf(item, copies));
    return list;
  }
  if (value instanceof Map) {
    const map = noted(new Map());
    for (const [key, item] of value) map.set(key, copyOf(item, copies));
    return map;
  }
  if (value instanceof Set) {
    const set = noted(new Set());
    for (const item of value) set.add(copyOf(item, copies));
    return set;
  }
  if (Object.prototype.toString.call(value) !== '[object Object]') return value;

  const record: object = noted(Object.create(Object.getPrototypeOf(value)));
  for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(value))) {
    if ('value' in member) Object.assign(member, { value: copyOf(member.value, copies), writable: true });
    Object.defineProperty(record, name, member);
  }
  return record;
}
