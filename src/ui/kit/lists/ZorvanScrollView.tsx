import { isBigScreen } from '../../../platform/flags';
import { ScrollViewGrosso } from './ScrollViewGrosso';
import { ScrollViewPiccolo } from './ScrollViewPiccolo';
import type { ZorvanScrollViewProps } from './scrollViewProps';

export type { ScrollViewHandle, ZorvanScrollViewProps } from './scrollViewProps';

/** On a big screen it keeps the focused element in sight, whatever `scrollEnabled` says of wheel and finger. */
export const ZorvanScrollView = isBigScreen ? ScrollViewGrosso : ScrollViewPiccolo;

export function ZorvanVerticalScrollView(props: ZorvanScrollViewProps) {
  return <ZorvanScrollView {...props} horizontal={false} />;
}
