import { isMobile } from '../../../platform/flags';
import type { Profile } from '../../../services/profile/Profile';
import { TestIDContext } from '../../../ui/foundation/hooks/useTestID';
import type { ProfileSelectProps } from './ProfileSelect';
import { ProfileSelectGrosso } from './ProfileSelectGrosso';
import { ProfileSelectPiccolo } from './ProfileSelectPiccolo';
import { filterProfiles } from './profileChoices';
import { useFreshProfiles } from './useFreshProfiles';

type Props = Omit<ProfileSelectProps, 'onSelect' | 'onClose' | 'onCancel'> & {
  readonly onSelect: (id: string) => void;
  readonly onClose: () => void;
};

export interface ProfileSelectFormProps extends Omit<Props, 'profilesType' | 'refreshProfilesOnAppear'> {
  readonly currentProfile?: Profile;
  readonly profiles: readonly Profile[];
}

const TEST_IDS = { Modal: 'modal_profile_select' };

/** Tells whom the viewer has chosen, and lets nobody in. */
export function ProfileChooser({ profilesType, refreshProfilesOnAppear = true, ...props }: Props) {
  const list = useFreshProfiles(
    { filterProfiles: (profiles) => filterProfiles(profiles, profilesType) },
    refreshProfilesOnAppear,
  );
  const Form = isMobile ? ProfileSelectPiccolo : ProfileSelectGrosso;
  return (
    <TestIDContext value={TEST_IDS}>
      <Form {...props} {...list} />
    </TestIDContext>
  );
}
