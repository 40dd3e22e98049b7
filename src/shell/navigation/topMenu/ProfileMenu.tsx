import { AppRoutes } from '../../../core/AppRoutes';
import { ProfileSelect } from '../../../screens/profiles/select/ProfileSelect';
import type { Dispatcher } from '../../../ui/frame/navigation/destinations';
import { navigateDynamic } from '../../../ui/frame/navigation/destinations';

interface Props {
  readonly navigation: Dispatcher;
  readonly onClose: () => void;
}

/** What the viewer's name in the menu leads to. */
export function ProfileMenu({ navigation, onClose }: Props) {
  const openWizard = () => {
    onClose();
    navigateDynamic(navigation, AppRoutes.CreateProfileWizard);
  };
  return <ProfileSelect onClose={onClose} onAddNewPress={openWizard} />;
}
