/**
 * Names the two axes a list can scroll along, as strings.
 */
export enum ScrollDirection {
  Horizontal = 'horizontal',
  Vertical = 'vertical',
}
