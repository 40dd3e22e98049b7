import { isRecord } from '../core/wire';
import type { Namespaces } from './Namespaces';

const PLURAL_FORMS = ['_zero', '_one', '_two', '_few', '_many', '_other'];

/** The texts of each language and namespace, nested by family. A bundle is replaced, never changed. */
const bundles = new Map<string, object>();

const idOf = (language: string, namespace: Namespaces) => `${language} ${namespace}`;

export function hasBundle(language: string, namespace: Namespaces): boolean {
  return bundles.has(idOf(language, namespace));
}

/** Each family that is given replaces the one of its name, with all that was merged into it. */
export function addBundle(language: string, namespace: Namespaces, texts: object): void {
  const id = idOf(language, namespace);
  bundles.set(id, { ...bundles.get(id), ...texts });
}

/** Replaces single texts and keeps their neighbours. */
export function mergeIntoBundle(language: string, namespace: Namespaces, texts: object): void {
  const id = idOf(language, namespace);
  bundles.set(id, merge(bundles.get(id) ?? {}, texts));
}

/** Adds the texts that are missing, and changes none. */
export function completeBundle(language: string, namespace: Namespaces, texts: object): void {
  const id = idOf(language, namespace);
  bundles.set(id, merge(texts, bundles.get(id) ?? {}));
}

export function removeBundle(language: string, namespace: Namespaces): void {
  bundles.delete(idOf(language, namespace));
}

/** As it is written, in this one bundle. */
export function findInBundle(language: string, namespace: Namespaces, key: string): string | undefined {
  let found: unknown = bundles.get(idOf(language, namespace));
  for (const name of key.split('.')) found = isRecord(found) ? found[name] : undefined;
  return typeof found === 'string' ? found : undefined;
}

/** Where both have a text, that of the second stays. */
export function merge(under: object, over: object): object {
  const merged: Record<string, unknown> = { ...under };
  for (const [name, value] of Object.entries(over)) {
    const family = merged[name];
    merged[name] = isRecord(family) && isRecord(value) ? merge(family, value) : value;
    if (name in under || typeof value !== 'string') continue;
    // A new plain text takes the place of plural forms, which would be found before it.
    for (const form of PLURAL_FORMS) if (!(name + form in over)) delete merged[name + form];
  }
  return merged;
}
