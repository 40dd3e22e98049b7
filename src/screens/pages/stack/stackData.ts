import { ComponentType } from '../../../cms/componentTypes';
import type { Component, Page } from '../../../cms/Page';
import { Log } from '../../../core/log';
import type { ContentQueryFlags } from '../../../model/catalog/ContentFilter';
import {
  isDynamicBanner,
  isGrid,
  isGridMenu,
  isHeroBanner,
  isHotspot,
  isPromotionalBanner,
} from './componentPredicates';

export interface PagoraComponentStackData {
  /** The rows below the banners. */
  readonly components: readonly Component[];
  /** Two at most. */
  readonly promotionalBanners: readonly Component[];
  /** The page's only row, which is then not among `components`. The same holds for `gridMenu`. */
  readonly grid?: Component;
  readonly gridMenu?: Component;
  readonly contentQueryFlags?: ContentQueryFlags;
}

/** What a page has, before any rule has removed or moved a row. */
export interface AvailableComponentTypes {
  readonly componentTypes: readonly ComponentType[];
  readonly promotionalBannerTypes: readonly ComponentType[];
}

/** By type, the lowest index at which a row may stand. */
export type ComponentsPlacement = { readonly [Type in ComponentType]?: number };

/** A screen's rules for the pages that it shows. */
export interface StackRules {
  /** The screen itself draws a grid or a grid menu that is the page's only row. */
  readonly drawsGrids?: boolean;
  readonly getUnsupportedComponentTypes?: (available: AvailableComponentTypes) => readonly ComponentType[];
  readonly getUnsupportedPromotionalBannerTypes?: () => readonly ComponentType[];
  readonly getComponentsPlacement?: (available: AvailableComponentTypes) => ComponentsPlacement;
  readonly getContentQueryFlags?: (available: AvailableComponentTypes) => ContentQueryFlags;
}

function createEmptyPagoraComponentStackData(): PagoraComponentStackData {
  return { components: [], promotionalBanners: [] };
}

/** Only the first banner of each kind counts, and a hotspot only where there is no other. The rest is dropped. */
function splitPromotionalBannersFromComponents(
  components: readonly Component[],
  unsupportedTypes: readonly ComponentType[] = [],
): PagoraComponentStackData {
  const supported = components.filter(({ type }) => !unsupportedTypes.includes(type));
  const firstOf = (isKind: (component: Component) => boolean) => supported.filter(isKind).slice(0, 1);
  const banners = [...firstOf(isHeroBanner), ...firstOf(isDynamicBanner)];
  return {
    components: components.filter((component) => !isPromotionalBanner(component)),
    promotionalBanners: banners.length > 0 ? banners : firstOf(isHotspot),
  };
}

export function parsePage(tag: string, { slug, componentGroup }: Page, rules: StackRules): PagoraComponentStackData {
  const all = componentGroup[0]?.components ?? [];
  if (all.length === 0) {
    Log.error(tag, `No components for page "${slug}"!`);
    return createEmptyPagoraComponentStackData();
  }
  Log.info(tag, `Fetched Pagora components for page ${slug}:`, all);

  const data = splitPromotionalBannersFromComponents(all, rules.getUnsupportedPromotionalBannerTypes?.());
  const [first, second] = data.components;
  if (second || !rules.drawsGrids) return { ...data, components: updateGridComponentsTypes(data.components) };
  if (first && isGrid(first)) return { ...data, components: [], grid: first };
  if (first && isGridMenu(first)) return { ...data, components: [], gridMenu: first };
  return data;
}

/** A grid has no end, so where it isn't the whole page it is shown as a row. */
function updateGridComponentsTypes(components: readonly Component[]): Component[] {
  return components.map((component) => {
    if (isGrid(component)) return { ...component, type: ComponentType.Swimlane };
    return isGridMenu(component) ? { ...component, type: ComponentType.SwimlaneMenu } : component;
  });
}

export function prepareData(data: PagoraComponentStackData, rules: StackRules): PagoraComponentStackData {
  const available = {
    componentTypes: data.components.map(({ type }) => type),
    promotionalBannerTypes: data.promotionalBanners.map(({ type }) => type),
  };
  const supported = removeUnsupportedComponents(data.components, rules.getUnsupportedComponentTypes?.(available));
  return {
    ...data,
    components: sortComponents(supported, rules.getComponentsPlacement?.(available)),
    contentQueryFlags: rules.getContentQueryFlags?.(available),
  };
}

function removeUnsupportedComponents(components: readonly Component[], types: readonly ComponentType[] = []) {
  return types.length > 0 ? components.filter(({ type }) => !types.includes(type)) : components;
}

/** Moves the rows that stand before their type's index down to it, together and in their order. */
export function sortComponents(
  components: readonly Component[],
  placement: ComponentsPlacement = {},
): readonly Component[] {
  let sorted = components;
  for (const [type, target = 0] of Object.entries(placement)) {
    const early = sorted.filter((component, index) => component.type === type && index < target);
    const others = sorted.filter((component) => !early.includes(component));
    sorted = [...others.slice(0, target), ...early, ...others.slice(target)];
  }
  return sorted;
}
