import { useEffect, useRef } from 'react';
import { SECOND_MS } from '../../core/time';
import { useFramerateSampler } from '../../ui/foundation/hooks/useFramerateSampler';
import { useUIFramerateSampler } from '../../ui/foundation/hooks/useUIFramerateSampler';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { PortalLayerPriority } from '../../ui/kit/modal/portals/PortalLayerPriority';
import { ZorvanDynamicPortal } from '../../ui/kit/modal/portals/ZorvanDynamicPortal';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const styles = createStyles({
  panel: {
    position: 'absolute',
    top: 0,
    right: 10,
    color: 'white',
    textAlign: 'left',
    backgroundColor: 'black',
    pointerEvents: 'none',
  },
});

/** Written without React, which would cost some of the frames that are counted. */
export function FramerateDebugger() {
  const panel = useRef<HTMLElement>(null);
  const { getFramerate } = useFramerateSampler();
  const { getUIFramerate } = useUIFramerateSampler();
  useEffect(() => {
    const timer = setInterval(() => {
      if (panel.current) panel.current.textContent = `JS FPS: ${getFramerate()}\nUI FPS: ${getUIFramerate()}`;
    }, SECOND_MS / 2);
    return () => clearInterval(timer);
  }, [getFramerate, getUIFramerate]);
  return (
    <ZorvanDynamicPortal priority={PortalLayerPriority.Emergency}>
      <ZorvanText ref={panel} testID="framerate" textType={TextType.CalloutSmall} style={styles.panel} />
    </ZorvanDynamicPortal>
  );
}
