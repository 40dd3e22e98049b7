import { isBigScreen } from '../../platform/flags';
import type { RowsProps } from '../../ui/kit/rows/Row';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

export interface PageRowsProps extends RowsProps {
  /** What lies above them on a big screen. */
  readonly top: number;
}

export const PageRows = zorvanLazy<PageRowsProps>(
  isBigScreen
    ? async () => (await import('./PageRowsGrosso')).PageRowsGrosso
    : async () => (await import('../../ui/kit/rows/SwimlaneStack')).SwimlaneStack,
  null,
);
