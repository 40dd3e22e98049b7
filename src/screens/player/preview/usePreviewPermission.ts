/*
 * Gathers the conditions for a preview into one boolean: focus, app state, the viewer's activity,
 * the floating player, parental control and the motion preference. `MediaPreview` unmounts its
 * player when the answer turns false.
 */
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { prefersLessMotion } from '../../../ui/foundation/animation/browserMotion';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { feedOf, useMirror } from '../../../ui/foundation/mwHooks/useMirror';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { useFloatingPortalVisible } from '../../../ui/kit/modal/portals/useFloatingPortalVisible';

const { Active, Inactive } = UserInactivityState;
/**
 * Made once at module level and shared by all users of the hook; the monitor is passed as a
 * function, so `mw` needn't have it yet when this module loads.
 */
const activity = feedOf(() => mw.inactivityMonitor, Active, Inactive);

/** Whether a preview would be seen, by a viewer who may see it and has nothing against moving pictures. */
export function usePreviewPermission(media: MediaObject | undefined): boolean {
  const { isScreenFocused } = useIsScreenFocused();
  const isApplicationActive = useAppState() === 'active';
  const isViewerInactive = useMirror(activity, () => mw.inactivityMonitor.userInactivityState === Inactive);
  const isBlocked = useMediaPCBlocked(media);
  // The main player is in use there.
  const isFloating = useFloatingPortalVisible();
  const isSeen = isScreenFocused && isApplicationActive && !isViewerInactive && !isFloating;
  // All hooks have run by now, so this short-circuit can't change their order between renders.
  return isSeen && !isBlocked && !prefersLessMotion();
}
