/** How the device is held. Further texts mean an upright one, and Android may answer nothing. */
export type DeviceOrientation = 'LANDSCAPE-LEFT' | 'LANDSCAPE-RIGHT' | 'FACE-UP' | 'FACE-DOWN' | 'UNKNOWN' | string;

export type OrientationLock = 'portrait' | 'landscape' | 'landscapeLeft' | 'landscapeRight';

/** Which way up the window may stand. A lock outlives whoever set it. */
export interface ScreenOrientation {
  lock(lock: OrientationLock): void;
  unlock(): void;
  getDeviceOrientation(): Promise<DeviceOrientation | undefined>;
  onDeviceOrientationChange(listener: (orientation: DeviceOrientation | undefined) => void): () => void;
}
