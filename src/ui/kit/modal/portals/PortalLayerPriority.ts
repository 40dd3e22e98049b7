import { FocusLayerPriority } from '../../focus/FocusLayerPriority';

/** A modal gives one number to its slot and to its focus layer, so what is drawn on top also has the focus. */
export const PortalLayerPriority = FocusLayerPriority;
export type PortalLayerPriority = FocusLayerPriority;
