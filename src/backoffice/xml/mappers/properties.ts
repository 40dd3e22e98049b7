import type { Fields } from '../../../core/lenient';
import { textOf } from '../../../core/lenient';
import type { AliasType } from '../protocol/vocabulary';
import { itemsOf } from './itemsOf';

export function findAlias(resource: Fields, aliasType: AliasType): string | undefined {
  return itemsOf(resource, 'Aliases', 'Alias')
    .filter(({ type }) => type === aliasType)
    .map(({ Value }) => textOf(Value))[0];
}

/** What the back office stores for us without knowing what it means. */
export function namedPropertiesOf(resource: Fields): Readonly<Record<string, string>> {
  const properties = itemsOf(resource, 'NamedProperties', 'Property');
  return Object.fromEntries(properties.map(({ name, Value }) => [textOf(name), textOf(Value)]));
}
