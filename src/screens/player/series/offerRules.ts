import { getPurchaseStatus } from '../../../model/media/purchase';
import type { TitleObject } from '../../../model/media/TitleObject';
import { hasPort } from '../../../ui/frame/ports';

/** The viewer can do something about it: watch it, or get the right to. */
export function isOfferable(episode: TitleObject | undefined): episode is TitleObject {
  return episode !== undefined && (episode.isPlayAllowed() || isForSale(episode));
}

/** Nobody has to buy it or to give a PIN first. */
export function canStartByItself(episode: TitleObject): boolean {
  return episode.isPlayAllowed() && !episode.isBlocked();
}

function isForSale(episode: TitleObject): boolean {
  const { buyable, rentable, purchaseInProgress } = getPurchaseStatus(episode);
  return purchaseInProgress || (hasPort('buy') && (buyable || rentable));
}
