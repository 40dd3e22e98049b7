import { askInDialog } from './askInDialog';
import { InfoPopup } from './InfoPopup';

/** For a message that belongs to no screen. Resolves when the viewer has closed it. */
export function tellInDialog(message: string, title?: string): Promise<void> {
  return askInDialog<void>((close) => <InfoPopup visible title={title} message={message} onClose={() => close()} />);
}
