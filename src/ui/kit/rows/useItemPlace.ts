import { createContext, useContext } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import { useRtl } from '../../foundation/hooks/useRtl';

/** From the start of one item to the start of the next, where the room and not the item decides it. */
export const ItemWidthContext = createContext<number | undefined>(undefined);

/** The style that puts an item where its index belongs, so that the items before it needn't be mounted. */
export function useItemPlace(index: number, itemWidth: number) {
  return { [useRtl() ? 'right' : 'left']: index * (useContext(ItemWidthContext) ?? itemWidth) };
}

/** By how much the pictures of items are larger than usual, where they share out the room. */
export const ItemScaleContext = createContext(1);

export function useItemSize(size: Size): Size {
  const scale = useContext(ItemScaleContext);
  return scale === 1 ? size : { width: size.width * scale, height: size.height * scale };
}
