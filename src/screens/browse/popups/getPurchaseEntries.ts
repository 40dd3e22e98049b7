import { Log } from '../../../core/log';
import type { Translate } from '../../../i18n/i18n';
import { getBuyButtonText, getRentButtonText } from '../../../i18n/wording/prices';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getPurchaseStatus } from '../../../model/media/purchase';
import type { PurchaseWish } from '../../../ui/frame/ports';
import { hasPort, ports } from '../../../ui/frame/ports';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { MoreAction } from './MoreActionsPopup';

/** What changes by it is told by the catalogue. */
export async function startPurchase(media: MediaObject, wish: PurchaseWish, watch?: () => void): Promise<void> {
  try {
    await ports.buy(media, wish, watch);
  } catch (error) {
    Log.error('MediaActions', `Buying ${media} failed`, error);
  }
}

/** Nothing for what isn't for sale, nor while this build has no screens to buy with. */
export function getPurchaseEntries(media: MediaObject, t: Translate, watch?: () => void): readonly MoreAction[] {
  if (!hasPort('buy')) return [];
  const { buyable, rentable } = getPurchaseStatus(media);
  const start = (wish: PurchaseWish) => () => startPurchase(media, wish, watch);
  return [
    ...(buyable ? [{ key: 'buy', text: getBuyButtonText(t, media), icon: IconType.Buy, onPress: start('buy') }] : []),
    ...(rentable
      ? [{ key: 'rent', text: getRentButtonText(t, media), icon: IconType.Rent, onPress: start('rent') }]
      : []),
  ];
}
