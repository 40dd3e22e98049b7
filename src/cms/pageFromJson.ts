import { Log } from '../core/log';
import type { WireRecord } from '../core/wire';
import { isRecord, readRecord } from '../core/wire';
import type { ContentFilter } from '../model/catalog/ContentFilter';
import { SpecialFilter } from '../model/catalog/ContentFilter';
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import type { Component, Page } from './Page';

const TAG = 'PageMapper';

/** The alias type of a filter whose value is a node of the on-demand catalogue. */
const defaultAlias = 'VodBackOfficeId';

const autoRefreshingTypes = [ComponentType.Swimlane, ComponentType.Grid, ComponentType.SwimlaneWithHighlightedBanner];

const swimlaneTypes = [
  ...autoRefreshingTypes,
  ComponentType.HeroBanner,
  ComponentType.Hotspot,
  ComponentType.SwimlaneChannels,
  ComponentType.SwimlaneExtended,
  ComponentType.SwimlaneReels,
];

const nodeSourceTypes = [ComponentDataSourceType.Node, ComponentDataSourceType.Nodes];

const filterSourceTypes = [
  ...nodeSourceTypes,
  ComponentDataSourceType.Filter,
  ComponentDataSourceType.Filters,
  ComponentDataSourceType.SpecialFilter,
];

/** Null for an answer that is no page. A component that can't be read or shown is left out, and the rest stands. */
export function pageFromJson(json: unknown): Page | null {
  if (!isRecord(json)) return null;
  const wire = readRecord(json, 'page');
  const slug = wire.optionalText('slug');
  if (!slug) return null;

  const placeholder = wire.each('components', (item) => placeholderOf(readRecord(item, 'component')))[0] ?? '';
  const components = wire.each('components', (item) => {
    const component = readRecord(item, 'component');
    return placeholderOf(component) === placeholder ? componentParser(component) : undefined;
  });
  return {
    title: wire.optionalText('title') ?? '',
    slug,
    type: wire.optionalText('type') ?? '',
    layout: wire.optionalText('layout') ?? '',
    componentGroup: [{ title: placeholder, components }],
  };
}

function placeholderOf(component: WireRecord): string {
  return component.optionalText('placeholder') ?? '';
}

function componentParser(wire: WireRecord): Component | undefined {
  const type = swimlaneTypes.find((candidate) => candidate === wire.fields.type);
  if (!type) {
    Log.info(TAG, `Parsing component of type ${wire.fields.type} not implemented yet!`);
    return undefined;
  }

  const source = wire.record('dataSource');
  const sourceType = filterSourceTypes.find((candidate) => candidate === source.fields.type);
  if (!sourceType) {
    Log.error(TAG, `Component of type ${type} with invalid dataSource type: ${source.fields.type}`);
    return undefined;
  }

  const data = wire.optionalRecord('data');
  const autoRefreshTimeInMinutes =
    (autoRefreshingTypes.includes(type) && data?.optionalNumber('autoRefreshTimeInMinutes')) || 0;
  const filters = filtersFromJson(source, nodeSourceTypes.includes(sourceType), autoRefreshTimeInMinutes > 0);
  if (filters.length === 0) {
    Log.error(TAG, `Component of type ${type} with no references`);
    return undefined;
  }

  return {
    title: wire.optionalText('title') ?? '',
    type,
    dataSource: { type: sourceType, filters: filters[0]?.isSpecial ? filters.slice(0, 1) : filters },
    settings: { ...data?.fields, autoRefreshTimeInMinutes, itemsLimit: data?.optionalNumber('itemsLimit') },
  };
}

function filtersFromJson(source: WireRecord, areNodes: boolean, refreshesItself: boolean): ContentFilter[] {
  const settings = source.optionalRecord('settings');
  const shared = {
    // A row that refreshes itself would otherwise be handed the same cached items again.
    cacheTimeInMinutes: refreshesItself ? 0 : (settings?.optionalNumber('cacheTimeInMinutes') ?? 0),
    isPersonal: Boolean(settings?.fields.isPersonalized),
    ...(areNodes && { aliasType: defaultAlias }),
  };
  return source.each('references', (reference) => {
    const value = readRecord({ reference }, 'dataSource').id('reference');
    return { ...shared, value, isSpecial: Object.values<string>(SpecialFilter).includes(value) };
  });
}
