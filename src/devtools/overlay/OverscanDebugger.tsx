import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { PortalLayerPriority } from '../../ui/kit/modal/portals/PortalLayerPriority';
import { ZorvanDynamicPortal } from '../../ui/kit/modal/portals/ZorvanDynamicPortal';

const { horizontal, vertical } = dimensions.overscan;

const styles = createStyles({
  frame: {
    ...defaultStyles.fill,
    borderWidth: horizontal,
    borderTopWidth: vertical,
    borderBottomWidth: vertical,
    borderColor: 'rgba(255,0,0,0.3)',
    pointerEvents: 'none',
  },
});

/** Covers what a television may cut off, so that a developer sees what stands there. */
export function OverscanDebugger() {
  return (
    <ZorvanDynamicPortal priority={PortalLayerPriority.Emergency}>
      <View testID="overscan" style={styles.frame} />
    </ZorvanDynamicPortal>
  );
}
