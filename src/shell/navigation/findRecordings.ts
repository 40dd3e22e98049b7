/*
 * Resolves to a function that opens the recordings, or to undefined where the root navigator has
 * no such tab.
 */
import { AppRoutes } from '../../core/AppRoutes';
import { openRecordings } from '../../ui/frame/navigation/destinations';
import { rootNavigatorIncludesRoute } from '../../ui/frame/navigation/navigators';
import { navigationRef } from './navigationRef';

/** For a question that stands outside the navigation. */
export async function findRecordings(): Promise<(() => void) | undefined> {
  // Readiness is checked first, so an unready navigation counts as having none.
  const hasTab = navigationRef.isReady() && rootNavigatorIncludesRoute(navigationRef, AppRoutes.Pvr);
  return hasTab ? () => openRecordings(navigationRef) : undefined;
}
