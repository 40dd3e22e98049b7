import { useMemo } from 'react';
import type { ViewStyle } from 'react-native';
import { useRtl } from './useRtl';

const ROW: ViewStyle = { flexDirection: 'row' };
const REVERSED_ROW: ViewStyle = { flexDirection: 'row-reverse' };

/** A row that runs left to right in every language, as digits and time bars do. Its texts keep their direction. */
export function useLtrRowStyle(): ViewStyle {
  return useRtl() ? REVERSED_ROW : ROW;
}

/** Unlike `start`, `left` is never mirrored. */
export function useLtrPositionLeft(offset: ViewStyle['left']): ViewStyle {
  return useMemo(() => ({ left: offset }), [offset]);
}
