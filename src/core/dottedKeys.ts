import { isRecord } from './wire';

export interface Nested<Leaf> {
  [name: string]: Leaf | Nested<Leaf>;
}

/** A name from outside that would reach the prototype of an object, and with it every other object. */
export function isUnsafeKey(name: string): boolean {
  return name === '__proto__' || name === 'constructor' || name === 'prototype';
}

/**
 * `{ "menu.base": "#000" }` becomes `{ menu: { base: "#000" } }`. Only texts are kept, and where a name is both a text
 * and the start of other keys, the other keys stay.
 */
export function expandDottedKeys(flat: Readonly<Record<string, unknown>>): Nested<string> {
  const root: Nested<string> = {};
  for (const [key, value] of Object.entries(flat)) insert(root, key.split('.'), value);
  return root;
}

function insert(root: Nested<string>, path: readonly string[], value: unknown): void {
  if (path.some(isUnsafeKey)) return;
  if (isRecord(value)) {
    for (const [key, inner] of Object.entries(value)) insert(root, [...path, ...key.split('.')], inner);
  } else if (typeof value === 'string') {
    const family = path.slice(0, -1).reduce(openFamily, root);
    const name = path[path.length - 1] ?? '';
    if (!isRecord(family[name])) family[name] = value;
  }
}

function openFamily(parent: Nested<string>, name: string): Nested<string> {
  const existing = parent[name];
  const family = typeof existing === 'object' ? existing : {};
  parent[name] = family;
  return family;
}
