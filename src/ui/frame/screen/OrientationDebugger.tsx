import { useEffect, useState } from 'react';
import { platformServices } from '../../../platform/platformServices';
import type { DeviceOrientation } from '../../../platform/screenOrientation';
import { createStyles } from '../../foundation/theme/createStyles';
import { ZorvanText } from '../../kit/text/ZorvanText';

const styles = createStyles({ text: { position: 'absolute', zIndex: 1, top: 50, right: 0, color: 'white' } });

/** Shows developers how the device says that it is held. */
export function OrientationDebugger() {
  const [orientation, setOrientation] = useState<DeviceOrientation>();
  useEffect(() => {
    const service = platformServices.orientation;
    service?.getDeviceOrientation().then(setOrientation, () => undefined);
    return service?.onDeviceOrientationChange(setOrientation);
  }, []);
  return <ZorvanText style={styles.text}>{`orientation: ${orientation}`}</ZorvanText>;
}
