import { useLayoutEffect, useRef, useState } from 'react';

/** Whether a text has more lines than it may show. Once it shows all of them, the last answer holds. */
export function useIsCut(isOpen: boolean) {
  const text = useRef<HTMLElement>(null);
  const [isCut, setIsCut] = useState(false);
  // Each time, for the text may be another one, or the screen have turned.
  useLayoutEffect(() => {
    if (text.current && !isOpen) setIsCut(text.current.scrollHeight > text.current.clientHeight);
  });
  return [text, isCut] as const;
}
