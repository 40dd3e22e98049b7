import { useMemo } from 'react';

/** For a list of equal items, which can then scroll to an index without measuring. */
export function useFlatListLayout({ itemLength }: { readonly itemLength: number }) {
  return useMemo(() => {
    const calculateItemOffset = (index: number) => itemLength * index;
    const getItemLayout = (_items: unknown, index: number) => ({
      offset: calculateItemOffset(index),
      length: itemLength,
      index,
    });
    return { getItemLayout, calculateItemOffset };
  }, [itemLength]);
}
