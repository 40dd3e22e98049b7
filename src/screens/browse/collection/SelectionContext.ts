import { createContext } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';

/** A `Selection` of whatever the list holds. */
export interface ItemSelection {
  canSelect(item: MediaObject): boolean;
  isSelected(item: MediaObject): boolean;
}

/** What is selected, while the viewer selects. Tiles read it by themselves, so that a change draws only them. */
export const SelectionContext = createContext<ItemSelection | undefined>(undefined);
