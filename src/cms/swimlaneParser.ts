import { addDays } from '../core/dates';
import type { Fields } from '../core/lenient';
import { fieldsOf, idOf, numberOf, textOf } from '../core/lenient';
import { broadcastNowMs } from '../core/serverClock';
import { asNumber } from '../core/wire';
import type { ContentFilter } from '../model/catalog/ContentFilter';
import { SpecialFilter } from '../model/catalog/ContentFilter';
import { SortLiveEventsBy } from '../model/catalog/sorting';
import { isComponentSupportingAutoRefresh } from './componentKinds';
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import { defaultAlias } from './defaultAlias';
import { dateRangeFilterParameter, isAllowedSpecialFilter, isSpecialFilter } from './filterRules';
import type { ComponentSettings, FilterComponent } from './Page';
import { rejectComponent } from './rejectComponent';

type Row = Pick<FilterComponent, 'dataSource' | 'settings'>;

const sourceTypes = [
  ComponentDataSourceType.Filter,
  ComponentDataSourceType.Filters,
  ComponentDataSourceType.Node,
  ComponentDataSourceType.Nodes,
  ComponentDataSourceType.SpecialFilter,
  ComponentDataSourceType.OsSdk,
  ComponentDataSourceType.MediaFolders,
] as const;

const daysAhead: Partial<Record<ComponentType, number>> = {
  [ComponentType.SwimlaneLiveEvents]: 7,
  [ComponentType.SwimlaneSports]: 365,
};

/** Reads the components that show content of the catalogue. */
export function swimlaneParser(type: ComponentType, data: Fields, source: Fields): Row | null {
  const { references } = source;
  if (!Array.isArray(references) || (references.length === 0 && source.type !== ComponentDataSourceType.OsSdk)) {
    return rejectComponent(type, 'no references');
  }
  const sourceType = sourceTypes.find((candidate) => candidate === source.type);
  if (!sourceType) return rejectComponent(type, `invalid dataSource type: ${source.type}`);

  const { isPersonalized, parameters, cacheTimeInMinutes } = fieldsOf(source.settings);
  const autoRefreshTimeInMinutes = isComponentSupportingAutoRefresh(type) ? numberOf(data.autoRefreshTimeInMinutes) : 0;
  const settings = { ...data, autoRefreshTimeInMinutes, ...readItemsLimit(data), ...getDateWindow(type) };
  // A row that refreshes itself would otherwise be handed the same cached items again.
  const cacheTime = autoRefreshTimeInMinutes > 0 ? 0 : numberOf(cacheTimeInMinutes);
  const plain = { cacheTimeInMinutes: cacheTime, isPersonal: false, isSpecial: false };

  if (sourceType === ComponentDataSourceType.OsSdk) {
    const filters = [{ ...plain, value: SpecialFilter.OsSdk, isSpecial: true }];
    try {
      const osSdkParameters = parameters ? fieldsOf(JSON.parse(textOf(parameters))) : undefined;
      return {
        dataSource: { type: ComponentDataSourceType.SpecialFilter, filters },
        settings: { ...settings, directPlayback: true, osSdkParameters },
      };
    } catch (error) {
      return rejectComponent(type, 'invalid dataSource.settings.parameters', error);
    }
  }

  const { mv, mf } = fieldsOf(references[0]);
  const [vendor, folder] = [idOf(mv), idOf(mf)];
  if (vendor && folder) {
    const value = `${vendor}:${folder}`;
    const filter = { ...plain, value, vendor, folder, cacheTimeInMinutes: numberOf(cacheTimeInMinutes) };
    return { dataSource: { type: sourceType, filters: [filter] }, settings };
  }

  const areNodes = sourceType === ComponentDataSourceType.Node || sourceType === ComponentDataSourceType.Nodes;
  const shared = { ...plain, isPersonal: Boolean(isPersonalized), ...(areNodes && { aliasType: defaultAlias }) };
  const filters = readFilters(references, shared);
  return filters.length > 0 ? { dataSource: { type: sourceType, filters }, settings } : null;
}

function readFilters(references: readonly unknown[], shared: Omit<ContentFilter, 'value'>): ContentFilter[] {
  const filters = references
    .map(idOf)
    .map((value) => ({ ...shared, value, isSpecial: isSpecialFilter(value) }))
    .filter(({ value, isSpecial }) => (isSpecial ? isAllowedSpecialFilter(value) : value !== ''));
  return filters[0]?.isSpecial ? filters.slice(0, 1) : filters;
}

/** An empty field is no limit. With 0, banners and menus show nothing, and rows of media as many items as all others. */
export function readItemsLimit(data: Fields): ComponentSettings {
  const itemsLimit = asNumber(data.itemsLimit) ?? -1;
  return { itemsLimit: itemsLimit >= 0 ? itemsLimit : undefined };
}

function getDateWindow(type: ComponentType): ComponentSettings {
  const days = daysAhead[type];
  if (!days) return {};
  const now = new Date(broadcastNowMs());
  const rangeOf = (field: string) => dateRangeFilterParameter(field, now, addDays(now, days));
  return {
    filterParameters: { ...rangeOf('startTime'), ...rangeOf('endTime') },
    sorting: { type: SortLiveEventsBy.StartTime, ascending: true },
  };
}
