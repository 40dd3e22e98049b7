import { useEffect } from 'react';
import { mw } from '../../core/mw';
import { ProfileSelectBody } from '../../screens/profiles/select/ProfileSelectBody';
import { useProfileSwitch } from '../../screens/profiles/select/useProfileSwitch';
import { useEffectOnce } from '../../ui/foundation/hooks/useEffectOnce';
import { removeSplash } from '../../ui/frame/LoadingScreen';
import type { ProfileQuestion } from '../AppStatusStore';

interface Props extends ProfileQuestion {
  readonly onLogout: () => void;
}

/** Who is watching. The answer lets the start go on, and Back from a PIN leads to all profiles. */
export function FirstProfile({ lastUsed, onLogout }: Props) {
  const { switchProfile, renderPopup } = useProfileSwitch();
  useEffect(removeSplash, []);
  useEffectOnce(() => {
    if (lastUsed) void switchProfile(lastUsed);
  });

  const choose = (id: string) => {
    const profile = mw.customer.getCachedProfileById(id);
    if (profile) void switchProfile(profile);
  };
  return (
    <>
      <ProfileSelectBody
        preventClosingOnBack
        fullscreen
        refreshProfilesOnAppear={false}
        onSelect={choose}
        onLogout={onLogout}
      />
      {renderPopup()}
    </>
  );
}
