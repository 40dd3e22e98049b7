import type { Schema } from './schema';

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
  },
};
