import type { RefObject } from 'react';
import { useEffect } from 'react';
import { markSelected } from '../../../ui/kit/rows/useSelectedMark';
import { useTelevision } from '../Television';

/** Marks the chosen channel within the view at once. React hears of a choice only after the picture. */
export function useChoiceMark(view: RefObject<HTMLElement | null>): void {
  const { onChoice } = useTelevision();
  useEffect(
    () =>
      onChoice(({ id }) => {
        const items = [...(view.current?.querySelectorAll('[data-channel]') ?? [])];
        for (const item of items) markSelected(item, item.getAttribute('data-channel') === id);
      }),
    [onChoice, view],
  );
}
