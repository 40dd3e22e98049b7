import { isRecord } from '../../core/wire';
import { mergeLayer, withDefaults } from './configTree';
import type { ConfigTree, Members } from './layers';

type Path = readonly string[];

/** What could send the stored sign-in to another server, run a stranger's script, or open the locks. */
const OPERATORS_ONLY = ['DRM', 'Environment', 'GoogleTagManager', 'NORVIK', 'ParentalControl', 'Reporting', 'Toolbox'];

export interface ConfigValue {
  readonly path: Path;
  /** A text, a number, a switch or a list. */
  readonly value: unknown;
}

/** Viewers' builds take some sections from the operator alone. */
export function keepOverridable(sections: Members): Members {
  if (import.meta.env.DEV || import.meta.env.VITE_OVERRIDE_ALL_SETTINGS) return sections;
  return Object.fromEntries(Object.entries(sections).filter(([name]) => !OPERATORS_ONLY.includes(name)));
}

/** The developer's layer replaces single values, where any other replaces whole records: its sisters stay. */
export function layDeveloperLayer(tree: ConfigTree, layer: unknown): ConfigTree {
  if (!isRecord(layer)) return tree;
  const complete = withDefaults(tree);
  return mergeLayer(
    tree,
    mapRecord(keepOverridable(layer), (section, name) => overlay(complete[name], section)),
  );
}

/** All that can be overridden, in the order of the records. */
export function listValues(layer: unknown, path: Path = []): readonly ConfigValue[] {
  if (!isRecord(layer)) return path.length > 0 ? [{ path, value: layer }] : [];
  return Object.entries(layer).flatMap(([key, value]) => listValues(value, [...path, key]));
}

export function withValue(layer: unknown, [key, ...rest]: Path, value: unknown): Members {
  const members = isRecord(layer) ? layer : {};
  if (key === undefined) return members;
  return { ...members, [key]: rest.length > 0 ? withValue(members[key], rest, value) : value };
}

/** Leaves no empty record behind. */
export function withoutValue(layer: unknown, [key, ...rest]: Path): Members {
  if (!isRecord(layer) || key === undefined) return {};
  const { [key]: member, ...others } = layer;
  const left = rest.length > 0 ? withoutValue(member, rest) : {};
  return Object.keys(left).length > 0 ? { ...layer, [key]: left } : others;
}

function overlay(below: unknown, above: unknown): unknown {
  if (!isRecord(below) || !isRecord(above)) return above;
  return { ...below, ...mapRecord(above, (value, key) => overlay(below[key], value)) };
}

function mapRecord(record: Members, change: (value: unknown, key: string) => unknown): Members {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value, key)]));
}
