import { mw } from '../../../core/mw';
import { isMobile } from '../../../platform/flags';
import type { Profile } from '../../../services/profile/Profile';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { TestIDContext } from '../../../ui/foundation/hooks/useTestID';
import type { ProfileSelectProps } from './ProfileSelect';
import { ProfileSelectGrosso } from './ProfileSelectGrosso';
import { ProfileSelectPiccolo } from './ProfileSelectPiccolo';
import { filterProfiles } from './profileChoices';
import { useFreshProfiles } from './useFreshProfiles';
import { useProfileSwitch } from './useProfileSwitch';

export interface ProfileSelectFormProps
  extends Omit<ProfileSelectProps, 'profilesType' | 'onSelect' | 'onClose' | 'onCancel' | 'refreshProfilesOnAppear'> {
  readonly currentProfile?: Profile;
  readonly profiles: readonly Profile[];
  readonly onSelect: (id: string) => void;
  readonly onClose: () => void;
}

const TEST_IDS = { Modal: 'modal_profile_select' };

export function ProfileSelectBody({
  profilesType,
  refreshProfilesOnAppear = true,
  onSelect,
  onClose,
  onCancel,
  ...props
}: ProfileSelectProps) {
  const list = useFreshProfiles(
    { filterProfiles: (profiles) => filterProfiles(profiles, profilesType) },
    refreshProfilesOnAppear,
  );
  const { switchProfile, renderUnlockModal } = useProfileSwitch();

  const close = useFunction(() => {
    onClose?.();
    onCancel?.();
  });
  const switchTo = useFunction(async (id: string) => {
    const profile = mw.customer.getCachedProfileById(id);
    if (!profile) return;
    if (profile.id === mw.customer.currentProfile?.id) onClose?.({ sameProfileSelected: true });
    else if (await switchProfile(profile)) onClose?.();
    else close();
  });

  const Form = isMobile ? ProfileSelectPiccolo : ProfileSelectGrosso;
  return (
    <>
      <TestIDContext value={TEST_IDS}>
        <Form {...props} {...list} onSelect={onSelect ?? ((id) => void switchTo(id))} onClose={close} />
      </TestIDContext>
      {renderUnlockModal()}
    </>
  );
}
