import type { IconNode } from 'lucide';

/** SVG elements with their attributes: lines with round ends on a grid of 24 x 24, in the icon's colour. */
export type Drawing = IconNode;
