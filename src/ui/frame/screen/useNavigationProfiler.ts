import { useEffect } from 'react';
import type { AppRoutes } from '../../../core/AppRoutes';
import { useOnAppear } from '../../foundation/navigation/useOnAppear';
import { navigationProfiler } from './navigationProfiler';

/** For a screen that is there for its picture. */
export function useNavigationProfiler(route: AppRoutes, hasPicture = false): void {
  useOnAppear(() => navigationProfiler.navigationStarted(route));
  useEffect(() => {
    if (hasPicture) navigationProfiler.playbackStarted(route);
  }, [route, hasPicture]);
}
