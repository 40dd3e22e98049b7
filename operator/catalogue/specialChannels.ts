/*
 * Defines a handful of hand-written channels with traits that the line-up table has no words for:
 * pay-per-view, adult, and links to a title, a category or an outside page. Their uids follow the
 * same pattern as createLineUp's, so a number must stay out of that table; 59 and 71 to 74 are
 * free there.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import { SoftLinkType } from '../../src/model/media/mediaTypes';
import type { Genre } from '../genre';
import type { Text } from '../language';
import { text } from '../language';
import type { Channel } from './assets';
import type { FilterId } from './filters';

/** Of kinds that the JSON back office doesn't know, so it leaves them out. The same under every seed. */
export const SPECIAL_CHANNELS: readonly Channel[] = [
  { ...special(59, text('Arenza Ringside', 'ארנזה רינג'), 'sport'), isPayPerView: true },
  {
    ...special(74, text('Arenza Ringside 18+', 'ארנזה רינג 18+'), 'sport'),
    isPayPerView: true,
    isAdult: true,
    hasBackdrop: true,
  },
  {
    ...special(71, text('One Minute Cinema', 'קולנוע בדקה'), 'drama'),
    link: { type: SoftLinkType.ToTitle, id: 'film-short' },
  },
  {
    ...special(72, text('For You', 'בשבילך'), 'family'),
    link: { type: SoftLinkType.ToCategory, id: 'for-you' satisfies FilterId },
  },
  {
    ...special(73, text('Corandel Help', 'העזרה של קורנדל'), 'documentary'),
    link: { type: SoftLinkType.ToExternal, id: 'https://help.corandel.example/' },
  },
];

/**
 * Entries spread these defaults first, so their own keys win: 74 ends with hasBackdrop true. Being
 * a hoisted declaration, it can be called by the constant above while the module loads.
 */
function special(number: number, title: Text, genre: Genre): Channel {
  return {
    type: Vrx8AssetType.EpgStation,
    uid: `channel-${number}`,
    number,
    title,
    genre,
    kind: 'television',
    isSubscribed: true,
    hasLogo: true,
    hasBackdrop: false,
    showsFilms: false,
    isProtected: false,
    format: 'hls',
  };
}
