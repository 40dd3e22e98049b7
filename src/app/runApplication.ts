import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { AppContainer } from '../shell/AppContainer';
import { AppRoot } from '../shell/AppRoot';
import { prefetchScreens } from '../shell/prefetch';
import { presentation } from '../shell/presentation';
import { registerFonts } from '../ui/foundation/text/fonts';

export function runApplication(): void {
  const root = new AppRoot(presentation);
  // Before React's first render, which takes a television long enough for the answers to come meanwhile.
  root.start();
  prefetchScreens(root);

  registerFonts();
  const container = document.getElementById('root');
  if (container) createRoot(container).render(createElement(AppContainer, { root }));
}
