import type { Catalogue } from '../../catalogue/Catalogue';
import type { Device, Household } from '../../household/Household';
import type { Profile } from '../../household/Profile';
import type { Language } from '../../language';
import type { Shop } from '../../shop/Shop';
import type { Whereabouts } from '../../trouble/trouble';

/** Who asks, and all that an answer is drawn from. */
export interface Inquiry {
  readonly catalogue: Catalogue;
  readonly shop: Shop;
  readonly household: Household;
  /** Absent for what is answered the same to every viewer. */
  readonly profile?: Profile;
  readonly whereabouts: Whereabouts;
  readonly origin: string;
  readonly language: Language;
  readonly nowMs: number;
}

/** What a resource of each type is made of. */
export interface Items {
  Cpe: Device;
  Customer: Household;
  Profile: Profile;
  Root: Household;
}

export type TypeName = keyof Items;

/**
 * What the back office tells of the resources of one type. The value of a property is a text, a number, a switch, a
 * `Date`, or a list of texts or records.
 */
export interface Schema<Type extends TypeName> {
  idOf(item: Items[Type]): string;
  /** Absent for what is found only by relations. */
  find?(id: string, inquiry: Inquiry): Items[Type] | undefined;
  readonly properties: Readonly<Record<string, Property<Items[Type]>>>;
  readonly relations: Readonly<Record<string, Relation<Items[Type]>>>;
}

/** `ordinal` is the place that the resource has in the relation by which it was found. */
export type Property<Item> = (item: Item, inquiry: Inquiry, ordinal?: number) => unknown;

export interface RelationTo<Item, Type extends TypeName> {
  readonly type: Type;
  find(item: Item, inquiry: Inquiry): readonly Items[Type][];
  ordinalOf?(item: Item, related: Items[Type]): number;
}

export type Relation<Item> = { [Type in TypeName]: RelationTo<Item, Type> }[TypeName];
