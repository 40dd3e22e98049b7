/*
 * Keeps a content size and a count of chunks in state, and derives the chunks' rectangles from
 * them and the axis. Until a size arrives the layout is empty, whatever the count.
 */
import { useMemo, useState } from 'react';
import type { Size } from '../../../model/pictures/Picture';
import type { LayoutRectangle } from '../elements/layout';
import { useFunction } from './useFunction';
import { useShallowComparedState } from './useShallowComparedState';

/** Cuts a scroll view's content into chunks of one whole length along its axis; the last takes the rest. */
export function useScrollViewChunksLayout(horizontal: boolean, initialChunksCount = 0) {
  const [contentSize, setContentSize] = useShallowComparedState<Size | undefined>(undefined);
  const [chunksCount, updateChunksCount] = useState(initialChunksCount);
  // Copies just the two fields, so that further ones on the given object, such as a position,
  // can't make an equal size look changed.
  const updateContentSize = useFunction(({ width, height }: Size) => setContentSize({ width, height }));
  const chunksLayout = useMemo(
    () => (contentSize ? cutIntoChunks(contentSize, chunksCount, horizontal) : []),
    [contentSize, chunksCount, horizontal],
  );
  return { chunksLayout, chunksCount, updateContentSize, updateChunksCount };
}

function cutIntoChunks({ width, height }: Size, count: number, horizontal: boolean): LayoutRectangle[] {
  const axisLength = horizontal ? width : height;
  // A length of 1000 in 3 chunks gives 333, 333 and 334, starting at 0, 333 and 666. With a count
  // of 0 the quotient goes unused and the list is empty.
  const chunkLength = Math.floor(axisLength / count);
  return Array.from({ length: count }, (_, index) => {
    const start = index * chunkLength;
    // The rest is floored too: a length of 1000.6 still ends with 334.
    const length = index < count - 1 ? chunkLength : Math.floor(axisLength - start);
    return horizontal ? { x: start, y: 0, width: length, height } : { x: 0, y: start, width, height: length };
  });
}
