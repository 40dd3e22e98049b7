import { useTranslation } from '../../i18n/useTranslation';
import { size } from '../../ui/foundation/scales';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { Modal } from '../../ui/kit/modal/Modal';
import { PortalLayerPriority } from '../../ui/kit/modal/portals/PortalLayerPriority';
import type { EASAlertModalContentProps } from './EASAlertModalContent';
import { EASAlertModalContent } from './EASAlertModalContent';

const styles = createStyles({
  backdrop: { justifyContent: 'center', paddingHorizontal: size(96, 8, 32), paddingVertical: size(54, 8, 32) },
  // As high as its text.
  content: { width: '100%', maxWidth: size(1480, 560, 760), alignItems: 'stretch' },
});

/** Lies over everything else, and takes Back even while it can't be closed: no screen beneath may react to it. */
export function EASAlertModal(props: EASAlertModalContentProps) {
  const { t } = useTranslation();
  return (
    <Modal
      visible
      accessibilityLabel={t('eas.header')}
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
