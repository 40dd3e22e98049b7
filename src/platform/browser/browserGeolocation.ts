import { SECOND_MS } from '../../core/time';
import type { GeolocationService, GeoPosition } from '../geolocation';

const PERMISSION_DENIED = 1;
const POSITION_TIMEOUT_MS = 30 * SECOND_MS;
const METRES_PER_DEGREE = 111_195;

/** Takes the ground between them as flat, which is exact enough over the distances of a filter. */
function metresBetween({ coords: from }: GeoPosition, { coords: to }: GeoPosition): number {
  const eastward = (to.longitude - from.longitude) * Math.cos((from.latitude * Math.PI) / 180);
  return Math.hypot(eastward, to.latitude - from.latitude) * METRES_PER_DEGREE;
}

export function createBrowserGeolocation(geolocation: Geolocation): GeolocationService {
  return {
    // A browser has no request for the permission alone. The time-out begins after the viewer's answer, except one of
    // 0, with which Chromium gives up without asking.
    requestPermission: () =>
      new Promise((resolve) => {
        geolocation.getCurrentPosition(
          () => resolve(true),
          ({ code }) => resolve(code !== PERMISSION_DENIED),
          { timeout: 1, maximumAge: Number.POSITIVE_INFINITY },
        );
      }),

    getCurrentPosition: () =>
      new Promise((resolve, reject) => {
        geolocation.getCurrentPosition(resolve, reject, { timeout: POSITION_TIMEOUT_MS });
      }),

    watch({ distanceFilter, intervalMs }, onPosition, onError) {
      let last: GeoPosition | undefined;
      const onMove = (position: GeoPosition) => {
        if (last && metresBetween(last, position) < distanceFilter) return;
        last = position;
        onPosition(position);
      };
      const id = geolocation.watchPosition(onMove, onError, { maximumAge: intervalMs });
      return () => geolocation.clearWatch(id);
    },
  };
}
