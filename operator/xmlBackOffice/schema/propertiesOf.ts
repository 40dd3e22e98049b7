import type { Property } from './schema';

/** Those of something that the item holds. They are absent where it holds none. */
export function propertiesOf<Item, Held>(
  properties: Readonly<Record<string, Property<Held>>>,
  getHeld: (item: Item) => Held | undefined,
): Record<string, Property<Item>> {
  const convert =
    (read: Property<Held>): Property<Item> =>
    (item, inquiry, link) => {
      const held = getHeld(item);
      return held && read(held, inquiry, link);
    };
  return Object.fromEntries(Object.entries(properties).map(([name, read]) => [name, convert(read)]));
}
