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
  return (
    <Modal visible={visible} style={styles.centred} onClose={onClose}>
      <Spinner />
    </Modal>
  );
}
