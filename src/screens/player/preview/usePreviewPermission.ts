import { mw } from '../../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { prefersLessMotion } from '../../../ui/foundation/animation/browserMotion';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { createFeed, feedOf, useMirror } from '../../../ui/foundation/mwHooks/useMirror';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { useFloatingPortalVisible } from '../../../ui/kit/modal/portals/useFloatingPortalVisible';

const { Active, Inactive } = UserInactivityState;
const activity = feedOf(() => mw.inactivityMonitor, Active, Inactive);

/** A preview takes one of the household's streams, also on a television that nobody has switched off. */
const PATIENCE_MS = 5 * MINUTE_MS;

const seconds = createFeed((tell) => {
  const interval = setInterval(tell, SECOND_MS);
  return [() => clearInterval(interval)];
});

const isLeftAlone = () => isBigScreen && Date.now() - mw.inactivityMonitor.lastActivityTimeMs > PATIENCE_MS;

/** Whether a preview would be seen, by a viewer who may see it and has nothing against moving pictures. */
export function usePreviewPermission(media: MediaObject | undefined): boolean {
  const { isScreenFocused } = useIsScreenFocused();
  const isApplicationActive = useAppState() === 'active';
  const isViewerInactive = useMirror(activity, () => mw.inactivityMonitor.userInactivityState === Inactive);
  const isAlone = useMirror(seconds, isLeftAlone);
  const isBlocked = useMediaPCBlocked(media);
  // The main player is in use there.
  const isFloating = useFloatingPortalVisible();
  const isSeen = isScreenFocused && isApplicationActive && !isViewerInactive && !isAlone && !isFloating;
  return isSeen && !isBlocked && !prefersLessMotion();
}
