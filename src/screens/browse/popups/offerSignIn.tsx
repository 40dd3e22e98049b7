import type { TextKey } from '../../../i18n/textKeys';
import { ports } from '../../../ui/frame/ports';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { AccountNeededPopup } from './AccountNeededPopup';

/** Tells a guest that this needs an account, and leads to the sign-in if they want one. */
export async function offerSignIn(
  message: TextKey = 'common.accountNeededForListsMessage',
  signIn: () => unknown = ports.signIn,
): Promise<void> {
  const wantsAccount = await askInDialog<boolean>((answer) => (
    <AccountNeededPopup message={message} onAnswer={answer} />
  ));
  if (wantsAccount) await signIn();
}
