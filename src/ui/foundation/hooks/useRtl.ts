import { createContext, useContext } from 'react';

export const RtlContext = createContext(false);

export function useRtl(): boolean {
  return useContext(RtlContext);
}

/** Rows and `start`/`end` styles mirror by themselves; translations and scroll offsets are multiplied by this. */
export function useRtlSign(): 1 | -1 {
  return useRtl() ? -1 : 1;
}

export function useDirection(): 'rtl' | 'ltr' {
  return useRtl() ? 'rtl' : 'ltr';
}
