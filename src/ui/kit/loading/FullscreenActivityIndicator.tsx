import { useTranslation } from '../../../i18n/useTranslation';
import { createStyles } from '../../foundation/theme/createStyles';
import { Modal } from '../modal/Modal';
import { Spinner } from '../Spinner';

const styles = createStyles({ centred: { alignItems: 'center' } });

interface Props {
  readonly visible?: boolean;
  /** Back and a tap ask for it. */
  readonly onClose?: () => void;
}

/** Holds the viewer back while something is under way: without `onClose`, keys, Back and taps do nothing. */
export function FullscreenActivityIndicator({ visible, onClose }: Props) {
  const { t } = useTranslation();
  return (
    <Modal visible={visible} style={styles.centred} accessibilityLabel={t('common.loading')} onClose={onClose}>
      <Spinner />
    </Modal>
  );
}
