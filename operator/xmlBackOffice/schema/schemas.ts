/*
 * Gathers the schemas of all resource types in one table, so that whoever has the name of a type,
 * such as the `type` of a relation, finds how its items are read.
 */
import { customers, devices, profiles } from './account';
import { alerts, alertTexts, messages } from './alerts';
import { categories } from './categories';
import { channels, policies } from './channels';
import { contents } from './contents';
import { events } from './events';
import { products } from './products';
import { recordedTitles, recordings } from './recordings';
import { root } from './root';
import type { Schema, TypeName } from './schema';
import { seriesCollection } from './series';
import { titles } from './titles';

/**
 * Each key is tied to its own item type, so a missing or mismatched schema doesn't compile.
 */
export const SCHEMAS: { readonly [Type in TypeName]: Schema<Type> } = {
  CAP: alerts,
  CAPInfo: alertTexts,
  Category: categories,
  Channel: channels,
  Content: contents,
  Cpe: devices,
  Customer: customers,
  Event: events,
  Message: messages,
  Policy: policies,
  Product: products,
  Profile: profiles,
  RecordedTitle: recordedTitles,
  Recording: recordings,
  Root: root,
  Series: seriesCollection,
  Title: titles,
};
