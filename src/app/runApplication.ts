import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { codeOfFirstPause } from '../core/loadCode';
import { Log } from '../core/log';
import { isDesktopBrowser, isMobileBrowser, isTizen } from '../platform/flags';
import { AppContainer } from '../shell/AppContainer';
import { AppRoot } from '../shell/AppRoot';
import { awaitFirstScreen } from '../shell/firstScreen';
import { linkGate } from '../shell/linking/LinkGate';
import { portFamilies, screenFamilies } from '../shell/navigation/screens';
import { prefetchScreens } from '../shell/prefetch';
import { presentation } from '../shell/presentation';
import { registerFonts } from '../ui/foundation/text/fonts';
import { registerPorts } from '../ui/frame/ports';
import { registerScreens } from '../ui/frame/screenTable';
import { connectBrowserBack } from '../ui/kit/input/connectBrowserBack';
import { connectRemoteInput } from '../ui/kit/input/connectRemoteInput';

export function runApplication(): void {
  if (isTizen) void fitTelevision();
  registerScreens(...screenFamilies);
  registerPorts(portFamilies);
  const root = new AppRoot(presentation);
  awaitFirstScreen(root, (isLeaving) => {
    const container = document.getElementById('root');
    if (container) createRoot(container).render(createElement(AppContainer, { root, isLeaving }));
  });
  root.start();
  void linkGate.start({ getStatus: root.getStatus, loginAnonymously: root.signIn.loginAnonymously });
  prefetchScreens(root);
  connectRemoteInput();
  if (isDesktopBrowser || isMobileBrowser) connectBrowserBack();
  registerFonts();
  void codeOfFirstPause(() => import('../shell/followHousehold')).then(({ followHousehold }) => followHousehold());
}

async function fitTelevision(): Promise<void> {
  try {
    (await import('../platform/browser/configureAppViewport')).configureAppViewport();
    (await import('../ui/kit/input/claimRemoteKeys')).claimRemoteKeys();
  } catch (error) {
    Log.error('runApplication', 'The page keeps the size, and the television its keys', error);
  }
}
