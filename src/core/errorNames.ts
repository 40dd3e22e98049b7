import source from './errorTypes.ts?raw';

const [types = ''] = source.split('}', 1);

/**
 * The names of all `MWErrorType`s. They are read off the enumeration's own text, because whoever asks the enumeration
 * for them puts 13 kB into the start.
 */
export const errorNames: ReadonlyMap<number, string> = new Map(
  [...types.matchAll(/(\w+) = (\d+)/g)].map(([, name = '', value]) => [Number(value), name]),
);
