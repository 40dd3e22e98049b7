/*
 * Reads a component whose `data` is a text into the same `Component` shape that the current form
 * gives. `readDataSource` decides by type how to take that text: as a path, a filter value, a
 * record naming a node or special filter, or the content itself. Options such as the cache time
 * come from the tags, through `readTag`. Whatever yields no source gives null.
 */
import type { Fields } from '../core/lenient';
import { fieldsOf, textOf, textsOf } from '../core/lenient';
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import { defaultAlias, findNodeId } from './defaultAlias';
import { isAllowedSpecialFilter } from './filterRules';
import type { Component, ComponentDataSource } from './Page';

/** The older form of a component, whose `data` is a text and whose settings are tags. */
export function legacyComponentParser(json: Fields): Component | null {
  const type = Object.values(ComponentType).find((candidate) => candidate === json.type);
  const data = textOf(json.data);
  if (!type || !data) return null;
  const dataSource = readDataSource(type, data, json);
  return dataSource && { title: textOf(json.title), type, dataSource };
}

function readDataSource(type: ComponentType, data: string, { tags, extraData }: Fields): ComponentDataSource | null {
  // The tag "cache-time-in-minutes:x:1.5min" gives 1.5, as `parseFloat` stops at the letters.
  // Without the tag it gives NaN, which becomes 0.
  const cacheTimeInMinutes = Number.parseFloat(readTag(tags, 'cache-time-in-minutes')) || 0;
  const filter = { value: data, cacheTimeInMinutes, isPersonal: false, isSpecial: false };
  switch (type) {
    case ComponentType.Menu: {
      // "/menu/kids/x" splits into "", "menu", "kids" and "x", so the slug is "kids". A path too
      // short for that gives null.
      const menuSlug = data.split('/')[2];
      return menuSlug ? { type: ComponentDataSourceType.Menu, menuSlug } : null;
    }
    case ComponentType.Filterng:
      return { type: ComponentDataSourceType.Filter, filters: [filter] };
    case ComponentType.VarnelNode: {
      const value = findNodeId(data);
      if (!value) return null;
      const isPersonal = readTag(tags, 'is-personalized').toLowerCase() === 'true';
      return {
        type: ComponentDataSourceType.Node,
        filters: [{ ...filter, value, aliasType: defaultAlias, isPersonal }],
      };
    }
    case ComponentType.Content:
      return { type: ComponentDataSourceType.Content, data, extraData };
    case ComponentType.Custom: {
      const value = readSpecialFilter(data);
      if (!isAllowedSpecialFilter(value)) return null;
      return { type: ComponentDataSourceType.SpecialFilter, filters: [{ ...filter, value, isSpecial: true }] };
    }
    default:
      // Null hands the component on: `pageFromJson` tries `componentParser` next.
      return null;
  }
}

/** What follows the last colon of the first tag that begins with the name, or "". */
function readTag(tags: unknown, name: string): string {
  const tag = textsOf(tags).find((candidate) => candidate.startsWith(name));
  return tag?.includes(':') ? tag.slice(tag.lastIndexOf(':') + 1) : '';
}

function readSpecialFilter(data: string): string {
  try {
    return textOf(fieldsOf(JSON.parse(data)).specialFilter);
  } catch {
    // The caller refuses this value, so a text that isn't JSON costs the page no more than this
    // one component.
    return '';
  }
}
