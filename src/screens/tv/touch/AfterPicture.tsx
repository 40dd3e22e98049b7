import type { ReactNode } from 'react';
import { useRef } from 'react';
import { useLasting } from '../../player/useLasting';
import { useTelevision } from '../Television';

/** Then the viewer would miss them. */
const WITHOUT_PICTURE_MS = 400;

/** What can wait leaves the processor to the first picture. */
export function AfterPicture({ children }: { readonly children: ReactNode }) {
  const { isReady, error, block } = useTelevision().status;
  const hasWaited = useLasting(true, WITHOUT_PICTURE_MS);
  const isDue = useRef(false);
  isDue.current ||= hasWaited || Boolean(isReady || error || block?.blocked);
  return isDue.current && children;
}
