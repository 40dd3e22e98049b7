import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { showBesideDialog } from './DialogHost';
import { PortalLayerPriority } from './portals/PortalLayerPriority';
import { ZorvanDynamicPortal } from './portals/ZorvanDynamicPortal';
import type { ToastConfig } from './Toast';
import { Toast } from './Toast';

const { margins, screen } = dimensions;

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    place: {
      position: 'absolute',
      // Texts stand at the other side, and a player's buttons at the lower edge.
      end: screen.container.paddingHorizontal,
      top: screen.header.height + margins.xxLarge,
      pointerEvents: 'none',
    },
    // Its own ground lets through what it lies on.
    toast: { width: 'auto', marginTop: 0, paddingHorizontal: margins.xxLarge, backgroundColor: popup.background },
  }),
);

/** A short message over whatever is on screen. It takes no focus, and goes away by itself. */
export function showToast(config: ToastConfig): void {
  const close = showBesideDialog(<FloatingToast config={config} onClose={() => close()} />);
}

function FloatingToast({ config, onClose }: { readonly config: ToastConfig; readonly onClose: () => void }) {
  const styles = useStyles(stylesUpdater);
  const toast = <Toast toastConfig={config} closeOnPress style={isBigScreen && styles.toast} onClose={onClose} />;
  if (!isBigScreen) return toast;
  return (
    <ZorvanDynamicPortal priority={PortalLayerPriority.ModalRegular}>
      <View style={styles.place}>{toast}</View>
    </ZorvanDynamicPortal>
  );
}
