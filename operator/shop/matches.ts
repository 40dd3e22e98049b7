import type { GuideEvent } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import { DAY_MS } from '../catalogue/time';
import { text } from '../language';
import type { Product } from './products';
import { onTheBill } from './products';

const FIRST_ID = 100_000;
const IDS_A_DAY = 100;

/** Of a match that is paid for by itself. A channel has one a day. */
export function matchProduct({ uid, title, startMs, channel }: GuideEvent): Product {
  return {
    id: FIRST_ID + Math.floor(startMs / DAY_MS) * IDS_A_DAY + channel.number,
    title,
    description: text('This match, live.', 'המשחק הזה, בשידור חי.'),
    prices: [onTheBill(4.99)],
    assetIds: [uid],
  };
}

export function findMatchProduct({ guide, specialChannels }: Catalogue, id: number): Product | undefined {
  const dayMs = Math.floor((id - FIRST_ID) / IDS_A_DAY) * DAY_MS;
  const matches = specialChannels
    .filter(({ isPayPerView }) => isPayPerView)
    .flatMap((channel) => guide.getEvents(channel, dayMs, dayMs + DAY_MS));
  return matches.map(matchProduct).find((product) => product.id === id);
}
