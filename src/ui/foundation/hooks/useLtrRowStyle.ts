import type { Style } from '../elements/style';
import { useRtl } from './useRtl';

const ROW: Style = { flexDirection: 'row' };
const REVERSED_ROW: Style = { flexDirection: 'row-reverse' };

/** A row that runs left to right in every language, as digits and time bars do. Its texts keep their direction. */
export function useLtrRowStyle(): Style {
  return useRtl() ? REVERSED_ROW : ROW;
}
