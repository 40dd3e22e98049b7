import { useEffect, useLayoutEffect, useState } from 'react';
import { useTranslation } from '../i18n/useTranslation';
import { Canvas } from '../ui/foundation/Canvas';
import { registerFonts } from '../ui/foundation/text/fonts';
import { PortalManager } from '../ui/kit/modal/PortalManager';
import { App } from './App';
import { AppRoot } from './AppRoot';
import { prefetchScreens } from './prefetch';
import { presentation } from './presentation';
import { RemoteInput } from './RemoteInput';

/** The whole interface. It is mounted once for a run, and starts the middleware. */
export function AppContainer() {
  const { language, direction, isRtl } = useTranslation();
  const [root] = useState(() => new AppRoot(presentation));

  useLayoutEffect(() => {
    root.start();
    registerFonts();
    return prefetchScreens(root);
  }, [root]);

  useEffect(() => {
    document.documentElement.lang = language;
  }, [language]);

  return (
    <Canvas language={language} isRtl={isRtl}>
      <PortalManager>
        <RemoteInput />
        {/* Lists hold their offsets outside React, so the other direction needs new ones. */}
        <App key={direction} root={root} />
      </PortalManager>
    </Canvas>
  );
}
