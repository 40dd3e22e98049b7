import type { Inquiry } from './schema';

/** For what several parts of one answer need, and what takes a while to find. */
export function perInquiry<Value>(find: (inquiry: Inquiry) => Value): (inquiry: Inquiry) => Value {
  const found = new WeakMap<Inquiry, { readonly value: Value }>();
  return (inquiry) => {
    const known = found.get(inquiry) ?? { value: find(inquiry) };
    found.set(inquiry, known);
    return known.value;
  };
}
