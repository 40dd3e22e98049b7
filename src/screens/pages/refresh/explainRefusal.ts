/*
 * Words the log entry for a component that has already been refused as a row. It goes by the type
 * alone and takes the data source to be the culprit without looking at it.
 */
import { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import { isTelevision, MEDIA_TYPES } from '../stack/rowKinds';

/** Why a component can't be a row. */
export function explainRefusal({ type }: Component): string {
  const describe = (name: string, source: string) =>
    `Incorrect configuration, component type is ${name} but dataSource is not ${source}.`;
  if (type === ComponentType.SwimlaneMenu) return describe('SwimlaneMenu', 'a menuSlug');
  // Elsewhere than on a television this type falls through to the checks below.
  if (type === ComponentType.SwimlaneWithHighlightedBanner && isTelevision) {
    return describe('SwimlaneWithHighlightedBanner', 'based on filters');
  }
  if (MEDIA_TYPES.includes(type)) return describe('Swimlane', 'based on filters');
  return `Displaying Pagora component of type ${type} is not supported yet.`;
}
