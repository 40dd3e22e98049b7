/** The code of the error by which a watch tells that the viewer has refused, or has changed their mind. */
export const PERMISSION_DENIED = 1;

export interface GeoPosition {
  readonly coords: { readonly latitude: number; readonly longitude: number };
}

export interface GeolocationService {
  /** Absent where there is nothing to choose. */
  configure?(options: { readonly skipPermissionRequests: boolean; readonly locationProvider: string }): void;
  /** Resolves to whether the viewer granted it. */
  requestPermission(): Promise<boolean>;
  getCurrentPosition(): Promise<GeoPosition>;
  /** The distance is in metres. Answers the function that ends the watch. */
  watch(
    options: { readonly distanceFilter: number; readonly intervalMs: number },
    onPosition: (position: GeoPosition) => void,
    onError: (error: unknown) => void,
  ): () => void;
}
