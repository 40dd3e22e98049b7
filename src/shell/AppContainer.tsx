import { useEffect } from 'react';
import { useTranslation } from '../i18n/useTranslation';
import { Canvas } from '../ui/foundation/Canvas';
import { useReportAppState } from '../ui/foundation/mwHooks/useReportAppState';
import { PortalManager } from '../ui/kit/modal/PortalManager';
import { App } from './App';
import type { AppRoot } from './AppRoot';
import { RemoteInput } from './RemoteInput';

/** The whole interface. */
export function AppContainer({ root }: { readonly root: AppRoot }) {
  const { language, direction, isRtl } = useTranslation();

  useReportAppState();
  useEffect(() => root.onMounted(), [root]);
  useEffect(() => {
    document.documentElement.lang = language;
  }, [language]);

  return (
    <Canvas isRtl={isRtl}>
      <PortalManager>
        <RemoteInput />
        {/* Lists hold their offsets outside React, so the other direction needs new ones. */}
        <App key={direction} root={root} />
      </PortalManager>
    </Canvas>
  );
}
