import { AppRoutes } from '../../../core/AppRoutes';
import { ProfileSelectBody } from '../../../screens/profiles/select/ProfileSelectBody';
import { navigateDynamic } from '../../../ui/frame/navigation/destinations';
import { navigationRef } from '../navigationRef';

/** What the viewer's name in the menu leads to. */
export function ProfileMenu({ onClose }: { readonly onClose: () => void }) {
  const openWizard = () => {
    onClose();
    // The tab in front has it.
    navigateDynamic(navigationRef, AppRoutes.CreateProfileWizard);
  };
  return <ProfileSelectBody onClose={onClose} onAddNewPress={openWizard} />;
}
