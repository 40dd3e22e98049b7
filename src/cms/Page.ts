import type { Fields } from '../core/lenient';
import type { QueryParams } from '../core/url';
import type { ContentFilter } from '../model/catalog/ContentFilter';
import type { Sorting } from '../model/catalog/sorting';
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

export interface Component<Source = ComponentDataSource> {
  readonly title: string;
  readonly type: ComponentType;
  readonly dataSource: Source;
  readonly settings?: ComponentSettings;
}

export type FilterComponent = Component<FilterDataSource>;

export type ComponentDataSource =
  | FilterDataSource
  | ContentDataSource
  | LegacyWelcomeDataSource
  | WelcomeDataSource
  | ExternalLoginDataSource
  | { readonly type: ComponentDataSourceType.Menu; readonly menuSlug: string }
  | { readonly type: ComponentDataSourceType.FeedbackPage; readonly feedbackReasons: readonly FeedbackReason[] }
  | { readonly type: ComponentDataSourceType.None };

export interface FilterDataSource {
  readonly type:
    | ComponentDataSourceType.Filter
    | ComponentDataSourceType.Filters
    | ComponentDataSourceType.Node
    | ComponentDataSourceType.Nodes
    | ComponentDataSourceType.SpecialFilter
    | ComponentDataSourceType.Custom
    | ComponentDataSourceType.MediaFolders;
  /** Never empty. The catalogue's `getContent` serves them. */
  readonly filters: readonly ContentFilter[];
}

export interface ContentDataSource {
  readonly type: ComponentDataSourceType.Content;
  readonly data: string;
  readonly extraData?: unknown;
}

export interface WelcomeContent {
  readonly header: string;
  /** As the content service sent them. */
  readonly images: readonly Fields[];
  readonly showSignUpSignInButton: boolean;
  /** What a big screen shows as a QR code. */
  readonly link?: string;
}

export interface LegacyWelcomeDataSource extends WelcomeContent {
  readonly type: ComponentDataSourceType.LegacyWelcomePage;
  readonly description: string;
}

export interface WelcomeDataSource extends WelcomeContent {
  readonly type: ComponentDataSourceType.WelcomePage;
  readonly richTextDescription: string;
}

export interface ExternalLoginDataSource {
  readonly type: ComponentDataSourceType.ExternalLoginPage;
  readonly header: string;
  readonly richTextDescription: string;
  /** As the content service sent them. */
  readonly images: readonly Fields[];
}

export interface FeedbackReason {
  /** Shown to the viewer. */
  readonly name: string;
  readonly description: string;
  /** Sent with the feedback. */
  readonly reportedName: string;
}

/** The editor's settings. Those not named here are as the content service sent them, unchecked. */
export interface ComponentSettings {
  /** Absent or 0 for never. */
  readonly autoRefreshTimeInMinutes?: number;
  /** Absent or 0 for no limit. */
  readonly itemsLimit?: number;
  readonly filterParameters?: QueryParams;
  readonly sorting?: Sorting;
  readonly directPlayback?: boolean;
  readonly osSdkParameters?: Fields;
  readonly [name: string]: unknown;
}
