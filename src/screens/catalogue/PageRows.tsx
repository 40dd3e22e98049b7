import { isBigScreen } from '../../platform/flags';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import type { ComponentStackProps } from '../promotions/usePageBanner';

export interface PageRowsProps extends ComponentStackProps {
  /** The top menu is there, and nothing else above the rows. */
  readonly isBelowMenu: boolean;
}

export const PageRows = zorvanLazy<PageRowsProps>(
  isBigScreen
    ? async () => (await import('./PageRowsGrosso')).PageRowsGrosso
    : async () => (await import('../promotions/column/PagoraComponentStackPiccolo')).PagoraComponentStackPiccolo,
  null,
);
