import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import type { ModalProps } from './Modal';
import { Modal } from './Modal';

const stylesUpdater = new StylesUpdater(({ backgroundGradient }) =>
  createStyles({ content: { width: '100%', height: '100%', backgroundColor: backgroundGradient.start } }),
);

/** Covers the whole screen with the application's background. Without `onClose`, Back is taken and does nothing. */
export function FullScreenModal({ contentStyle, ...props }: ModalProps) {
  return <Modal {...props} contentStyle={[useStyles(stylesUpdater).content, contentStyle]} />;
}
