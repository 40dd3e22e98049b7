import { createContext, useContext } from 'react';
import { useRtl } from '../../foundation/hooks/useRtl';

/** From the start of one item to the start of the next, where the room and not the item decides it. */
export const ItemWidthContext = createContext<number | undefined>(undefined);

/** The style that puts an item where its index belongs, so that the items before it needn't be mounted. */
export function useItemPlace(index: number, itemWidth: number) {
  return { [useRtl() ? 'right' : 'left']: index * (useContext(ItemWidthContext) ?? itemWidth) };
}
