/** Rows that a screen adds to its stack. No value is a `ComponentType` too: that is how the two are told apart. */
export enum CustomComponentType {
  Breadcrumbs = 'breadcrumbs',
  /** The sort and filter selectors of the grid below. */
  QueryParameters = 'queryParameters',
}

export enum CustomComponentPlacement {
  /** Not shown in a stack without breadcrumbs. */
  AfterBreadcrumbs = 'afterBreadcrumbs',
  AfterPromotionalBanner = 'afterPromotionalBanner',
}
