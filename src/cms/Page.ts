import type { ContentFilter } from '../model/catalog/ContentFilter';
import type { ComponentDataSourceType, ComponentType } from './componentTypes';

export interface Page {
  readonly title: string;
  readonly slug: string;
  readonly type: string;
  readonly layout: string;
  /** A page of the content service has exactly one. */
  readonly componentGroup: readonly ComponentGroup[];
}

export interface ComponentGroup {
  readonly title: string;
  readonly components: readonly Component[];
}

export interface Component {
  readonly title: string;
  readonly type: ComponentType;
  readonly dataSource: FilterDataSource;
  readonly settings: ComponentSettings;
}

export interface FilterDataSource {
  readonly type: ComponentDataSourceType;
  /** Never empty. The catalogue's `getContent` serves them. */
  readonly filters: readonly ContentFilter[];
}

/** The editor's settings. Those not named here are as the content service sent them, unchecked. */
export interface ComponentSettings {
  /** 0 for never. */
  readonly autoRefreshTimeInMinutes: number;
  /** Absent or 0 for no limit. */
  readonly itemsLimit?: number;
  readonly [name: string]: unknown;
}
