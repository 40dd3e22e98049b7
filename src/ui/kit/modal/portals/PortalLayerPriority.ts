/** A modal gives one number to its slot and to its focus layer, so what is drawn on top also has the focus. */
export { FocusLayerPriority as PortalLayerPriority } from '../../focus/FocusLayerPriority';
