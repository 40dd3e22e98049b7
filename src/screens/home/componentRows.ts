import { ComponentOrientation, ComponentType } from '../../cms/componentTypes';
import type { Component } from '../../cms/Page';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { defaultPageSize } from '../../core/pages';
import { ContentQueryFlags, SpecialFilter } from '../../model/catalog/ContentFilter';
import type { MediaObject } from '../../model/media/MediaObject';
import { isBigScreen } from '../../platform/flags';
import { DataSource } from '../browse/data/DataSource';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneItemType } from '../browse/data/Swimlane';

const SWIMLANE_TYPES = [
  ComponentType.Swimlane,
  ComponentType.SwimlaneChannels,
  ComponentType.SwimlaneExtended,
  ComponentType.SwimlaneLiveEvents,
  ComponentType.SwimlaneSports,
  ComponentType.SwimlaneWithHighlightedBanner,
  ComponentType.Grid,
];

export function isSwimlaneComponent({ type }: Component): boolean {
  const isSwimlane = SWIMLANE_TYPES.includes(type);
  if (!isSwimlane)
    Log.info('PagoraComponentStackRow', `Displaying Pagora component of type ${type} is not supported yet.`);
  return isSwimlane;
}

/** The row of a component before it has loaded. */
export function describeSwimlane({ title, type, settings, dataSource }: Component, index: number): Swimlane {
  const isVertical = settings.orientation === ComponentOrientation.Vertical;
  return {
    id: `pagoracomponent_${index}_${title}_${type}`,
    title,
    itemType: isVertical ? SwimlaneItemType.Vertical : SwimlaneItemType.Default,
    isOnNow: dataSource.filters[0]?.value === SpecialFilter.OnNow,
    items: [],
  };
}

export function createDataSource({ dataSource, settings }: Component): DataSource<MediaObject> {
  const getContent = () =>
    mw.catalog.getContent(dataSource.filters, {
      pageSize: defaultPageSize,
      // Only a big screen tells about the focused item.
      contentQueryFlags: isBigScreen ? ContentQueryFlags.ShortSynopsis : ContentQueryFlags.None,
      swimlaneLimits: { mediaLimit: settings.itemsLimit },
    });
  return new DataSource(getContent, settings.itemsLimit || mw.configuration.swimlaneContentLimit);
}
