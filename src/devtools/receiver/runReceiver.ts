import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { Log } from '../../core/log';
import { loadAllTexts } from '../../i18n/translationLoader';
import { loadPlayers } from '../../playback/loadPlayers';
import { registerFonts } from '../../ui/foundation/text/fonts';
import { removeSplash } from '../../ui/frame/LoadingScreen';
import { Receiver } from './Receiver';
import { ReceiverScreen } from './ReceiverScreen';

/** In place of the application's own interface. */
export function runApplication(): void {
  registerFonts();
  start().catch((error: unknown) => Log.error('Receiver', 'Could not start', error));
}

async function start(): Promise<void> {
  await Promise.all([loadAllTexts(), loadPlayers()]);
  const receiver = new Receiver();
  const container = document.getElementById('root');
  if (container) createRoot(container).render(createElement(ReceiverScreen, { receiver }));
  removeSplash();
  receiver.start();
}
