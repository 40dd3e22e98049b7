import { useRtl } from '../../foundation/hooks/useRtl';

/** The style that puts an item where its index belongs, so that the items before it needn't be mounted. */
export function useItemPlace(index: number, itemWidth: number) {
  return { [useRtl() ? 'right' : 'left']: index * itemWidth };
}
