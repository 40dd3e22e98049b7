import { isComponentFilterBased } from '../../../cms/componentKinds';
import { ComponentType } from '../../../cms/componentTypes';
import type { Component, FilterComponent } from '../../../cms/Page';
import { getSwimlaneLimits, isVerticalSwimlane } from '../../../cms/swimlaneHelpers';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { defaultPageSize } from '../../../core/pages';
import type { ContentQueryFlags } from '../../../model/catalog/ContentFilter';
import { SpecialFilter } from '../../../model/catalog/ContentFilter';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findListEvent } from '../../../services/catalog/specialContent';
import type { DataSourceOptions } from '../../../ui/foundation/paging/DataSource';
import type { Swimlane } from '../../browse/data/Swimlane';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import { getComponentLimit } from '../swimlanes/contentLimits';

const SWIMLANE_TYPES = [
  ComponentType.Swimlane,
  ComponentType.SwimlaneChannels,
  ComponentType.SwimlaneExtended,
  ComponentType.SwimlaneLiveEvents,
  ComponentType.SwimlaneSports,
  ComponentType.SwimlaneWithHighlightedBanner,
  ComponentType.Grid,
];

export function isSwimlaneComponent(component: Component): component is FilterComponent {
  const { type } = component;
  const isSwimlane = SWIMLANE_TYPES.includes(type) && isComponentFilterBased(component);
  if (!isSwimlane)
    Log.info('PagoraComponentStackRow', `Displaying Pagora component of type ${type} is not supported yet.`);
  return isSwimlane;
}

export function isProfileList({ dataSource: { filters } }: FilterComponent): boolean {
  const [filter] = filters;
  return filter?.isSpecial === true && findListEvent(filter.value) !== undefined;
}

/** The row of a component before it has loaded. */
export function describeSwimlane(component: FilterComponent, index: number): Swimlane {
  const { title, type, dataSource } = component;
  return {
    id: `pagoracomponent_${index}_${title}_${type}`,
    title,
    itemType: isVerticalSwimlane(component) ? SwimlaneItemType.Vertical : SwimlaneItemType.Default,
    isOnNow: dataSource.filters[0]?.value === SpecialFilter.OnNow,
    items: [],
  };
}

export function describeContent(
  component: FilterComponent,
  contentQueryFlags?: ContentQueryFlags,
): DataSourceOptions<MediaObject> {
  const { dataSource, settings = {} } = component;
  const dataFetcherFactory = () =>
    mw.catalog.getContent(dataSource.filters, {
      pageSize: defaultPageSize,
      contentQueryFlags,
      swimlaneLimits: getSwimlaneLimits(component),
      filterParameters: settings.filterParameters,
      sorting: settings.sorting,
      osSdkParameters: settings.osSdkParameters,
    });
  return { tag: component.title, dataFetcherFactory, limit: getComponentLimit(component), getKey: ({ id }) => id };
}
