import type { ReactNode } from 'react';
import { useState } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { useNavigationProfiler } from '../../ui/frame/screen/useNavigationProfiler';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { usePlaybackKeys } from '../player/controls/usePlaybackKeys';
import { useKeyReports } from '../player/useKeyReports';
import { SpokenChannel } from './SpokenChannel';
import { TelevisionContext } from './Television';
import { useTelevisionSet } from './useTelevisionSet';

const PlayerLanguageController = zorvanLazy(
  async () => (await import('../player/PlayerLanguageController')).PlayerLanguageController,
  null,
);

/** What both forms of the television screen stand on. */
export function TelevisionProvider({ children }: { readonly children: ReactNode }) {
  const [isChoosingLanguage, setIsChoosingLanguage] = useState(false);
  const chooseLanguage = useFunction(() => setIsChoosingLanguage(true));
  const television = useTelevisionSet(useRouteParams<AppRoutes.Zapper>(), chooseLanguage);
  const { steering, handlers, status } = television;

  useKeyReports();
  const stopHandler = () => handlers.goToLiveHandler?.(false);
  usePlaybackKeys(steering, { ...handlers, stopHandler }, status);
  useNavigationProfiler(AppRoutes.Zapper, status.isReady);

  return (
    <TelevisionContext value={television}>
      {children}
      <SpokenChannel />
      {isChoosingLanguage && <PlayerLanguageController onClose={() => setIsChoosingLanguage(false)} />}
    </TelevisionContext>
  );
}
