import { size } from '../../ui/foundation/scales';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { Modal } from '../../ui/kit/modal/Modal';
import { PortalLayerPriority } from '../../ui/kit/modal/portals/PortalLayerPriority';
import type { EASAlertModalContentProps } from './EASAlertModalContent';
import { EASAlertModalContent } from './EASAlertModalContent';

const styles = createStyles({
  backdrop: { paddingHorizontal: size(96, 8, 32), paddingVertical: size(54, 8, 32) },
  content: { width: '100%', height: '100%', alignItems: 'stretch' },
});

/** Lies over everything else, and takes Back even while it can't be closed: no screen beneath may react to it. */
export function EASAlertModal(props: EASAlertModalContentProps) {
  return (
    <Modal
      visible
      layerPriority={PortalLayerPriority.Emergency}
      style={styles.backdrop}
      contentStyle={styles.content}
      debugName="EASAlertModal"
      onClose={props.onClose}
    >
      <EASAlertModalContent key={props.alert.id} {...props} />
    </Modal>
  );
}
