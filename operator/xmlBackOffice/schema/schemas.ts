import { customers, devices, profiles } from './account';
import { root } from './root';
import type { Schema, TypeName } from './schema';

export const SCHEMAS: { readonly [Type in TypeName]: Schema<Type> } = {
  Cpe: devices,
  Customer: customers,
  Profile: profiles,
  Root: root,
};
