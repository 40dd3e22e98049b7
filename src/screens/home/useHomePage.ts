import type { MenuLink } from '../../cms/Menu';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import type { StackHandlers } from '../pages/stack/useStackedRows';
import { useStackedRows } from '../pages/stack/useStackedRows';
import { takeHomePage } from './preparedHomePage';

export function useHomePage(handlers: StackHandlers, link?: MenuLink) {
  return useStackedRows(
    useLazyValue(() => takeHomePage(link)),
    handlers,
  );
}
