import { mw } from '../../../core/mw';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { ProfileChooser } from './ProfileChooser';
import type { ProfileSelectProps } from './ProfileSelect';
import { useProfileSwitch } from './useProfileSwitch';

export function ProfileSelectBody({ onSelect, onClose, onCancel, ...props }: ProfileSelectProps) {
  const { switchProfile, renderPopup } = useProfileSwitch();
  const close = useFunction(() => {
    onClose?.();
    onCancel?.();
  });
  const switchTo = useFunction(async (id: string) => {
    const profile = mw.customer.getCachedProfileById(id);
    if (!profile) return;
    if (profile.id === mw.customer.currentProfile?.id) return onClose?.({ sameProfileSelected: true });
    const hasChanged = await switchProfile(profile);
    if (hasChanged) onClose?.();
    else if (hasChanged === false) close();
  });
  return (
    <>
      <ProfileChooser {...props} onSelect={onSelect ?? ((id) => void switchTo(id))} onClose={close} />
      {renderPopup()}
    </>
  );
}
