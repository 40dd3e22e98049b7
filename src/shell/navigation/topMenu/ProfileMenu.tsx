import { AppRoutes } from '../../../core/AppRoutes';
import { ProfileSelectBody } from '../../../screens/profiles/select/ProfileSelectBody';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { navigateDynamic } from '../../../ui/frame/navigation/navigators';
import { findScreen } from '../../../ui/frame/screenTable';
import { navigationRef } from '../navigationRef';

/** What the viewer's name in the menu leads to. */
export function ProfileMenu({ onClose }: { readonly onClose: () => void }) {
  const safeAwait = useSafeAwait();
  const openWizard = async () => {
    // While it loads the bar would have the focus, where a second press of OK closes it again.
    await safeAwait(findScreen(AppRoutes.CreateProfileWizard)?.preload());
    onClose();
    // The tab in front has it.
    navigateDynamic(navigationRef, AppRoutes.CreateProfileWizard);
  };
  return <ProfileSelectBody onClose={onClose} onAddNewPress={() => void openWizard()} />;
}
