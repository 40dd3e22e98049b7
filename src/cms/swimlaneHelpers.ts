import type { SwimlaneLimits } from '../model/catalog/ContentFilter';
import { ComponentOrientation, ComponentType } from './componentTypes';
import type { Component, FilterComponent } from './Page';

export function isVerticalSwimlane(component?: Component): boolean {
  return component?.settings?.orientation === ComponentOrientation.Vertical;
}

export function isSwimlaneWithTallTiles(component?: Component): boolean {
  return component?.type === ComponentType.SwimlaneExtended;
}

export function getSwimlaneLimits({ dataSource, settings }: FilterComponent): SwimlaneLimits {
  const [filter] = dataSource.filters;
  return {
    requestedSwimlaneLimit: filter?.requestedSwimlaneLimit,
    index: filter?.index,
    mediaLimit: settings?.itemsLimit,
  };
}
