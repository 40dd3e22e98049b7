import { SECOND_MS } from '../../core/time';
import type { GeolocationService, GeoPosition } from '../geolocation';
import { PERMISSION_DENIED } from '../geolocation';

const POSITION_TIMEOUT_MS = 30 * SECOND_MS;
const METRES_PER_DEGREE = 111_195;

/** Takes the ground between them as flat, which is exact enough over the distances of a filter. */
function metresBetween({ coords: from }: GeoPosition, { coords: to }: GeoPosition): number {
  const eastward = (to.longitude - from.longitude) * Math.cos((from.latitude * Math.PI) / 180);
  return Math.hypot(eastward, to.latitude - from.latitude) * METRES_PER_DEGREE;
}

export const browserGeolocation: GeolocationService = {
  async requestPermission() {
    const known = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined);
    if (known && known.state !== 'prompt') return known.state === 'granted';
    // Only a request for the position makes a browser ask. It has no time-out, which could pass for a yes.
    return new Promise((resolve) => {
      navigator.geolocation.getCurrentPosition(
        () => resolve(true),
        ({ code }) => resolve(code !== PERMISSION_DENIED),
        { maximumAge: Number.POSITIVE_INFINITY },
      );
    });
  },

  getCurrentPosition: () =>
    new Promise((resolve, reject) => {
      navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: POSITION_TIMEOUT_MS });
    }),

  watch({ distanceFilter, intervalMs }, onPosition, onError) {
    let last: GeoPosition | undefined;
    const onMove = (position: GeoPosition) => {
      if (last && metresBetween(last, position) < distanceFilter) return;
      last = position;
      onPosition(position);
    };
    const id = navigator.geolocation.watchPosition(onMove, onError, { maximumAge: intervalMs });
    return () => navigator.geolocation.clearWatch(id);
  },
};
