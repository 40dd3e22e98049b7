import type { Channel } from '../../catalogue/assets';
import type { Household } from '../../household/Household';
import type { Title } from './items';
import { titleOf } from './items';
import { offeredProducts, purchasedProducts } from './products';
import type { Inquiry, Schema } from './schema';

/** What stands at the beginning of every search. */
export const root: Schema<'Root'> = {
  idOf: () => 'Root',
  properties: {
    Name: () => 'Corandel',
    Features: () => ['PhraseSearch'],
  },
  relations: {
    Customers: { type: 'Customer', find: (household) => [household] },
    Profiles: { type: 'Profile', find: ({ profiles }) => [...profiles.values()] },
    Cpes: { type: 'Cpe', find: ({ devices }) => [...devices.values()] },
    Channels: { type: 'Channel', find: listChannels },
    ChannelLocations: { type: 'Channel', find: listChannels },
    Titles: { type: 'Title', find: listTitles },
    Products: { type: 'Product', find: (_household, inquiry) => offeredProducts(inquiry) },
    PurchasedProducts: { type: 'Product', find: (_household, inquiry) => purchasedProducts(inquiry) },
  },
};

/** Without radio, which nothing would mark as such. */
function listChannels(_household: Household, { catalogue }: Inquiry): Channel[] {
  return [...catalogue.channels, ...catalogue.specialChannels].filter(({ kind }) => kind !== 'radio');
}

/** On demand and on television, whether or not it is on these weeks. */
function listTitles(_household: Household, { catalogue }: Inquiry): Title[] {
  const { films, awkwardFilms, shortFilms, filmsForSale, episodes, shows } = catalogue.library;
  const onDemand = [...films, ...awkwardFilms, ...shortFilms, ...filmsForSale, ...episodes, ...shows];
  return [...onDemand.map(titleOf), ...[...films, ...episodes, ...shows].map((work) => ({ work, isOnTv: true }))];
}
