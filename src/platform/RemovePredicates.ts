/** Which namespaces of a store are removed. */
export enum RemovePredicates {
  All = 'all',
  Except = 'except',
}
