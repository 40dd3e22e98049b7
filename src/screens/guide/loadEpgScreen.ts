import { isBigScreen } from '../../platform/flags';

/** In a file of its own, because the start would otherwise list every file that one of the two forms needs. */
export async function loadEpgScreen() {
  if (isBigScreen) return (await import('./EpgScreenGrosso')).EpgScreenGrosso;
  return (await import('./EpgScreenPiccolo')).EpgScreenPiccolo;
}
