import type { Channel, GuideEvent, Season, Series } from '../../catalogue/assets';
import type { Catalogue } from '../../catalogue/Catalogue';
import type { Device, Household } from '../../household/Household';
import type { Profile } from '../../household/Profile';
import type { Recording } from '../../household/recordings';
import type { Language } from '../../language';
import type { Product } from '../../shop/products';
import type { Shop } from '../../shop/Shop';
import type { Whereabouts } from '../../trouble/trouble';
import type { Span } from '../filter';
import type { Announcement } from '../notifications';
import type { Airings } from './Airings';
import type { AlertText } from './alerts';
import type { Category } from './categoryTree';
import type { Content, RecordedTitle, Title } from './items';

/** Who asks, and all that an answer is drawn from. */
export interface Inquiry {
  readonly catalogue: Catalogue;
  readonly airings: Airings;
  readonly shop: Shop;
  readonly household: Household;
  /** Absent for what is answered the same to every viewer. */
  readonly profile?: Profile;
  /** Nobody's rights can be told. */
  readonly isForEverybody: boolean;
  readonly whereabouts: Whereabouts;
  /** Alerts, by id. */
  readonly announced: ReadonlyMap<string, Announcement>;
  readonly origin: string;
  readonly language: Language;
  readonly nowMs: number;
}

/** What a resource of each type is made of. */
export interface Items {
  CAP: Announcement;
  CAPInfo: AlertText;
  Category: Category;
  Channel: Channel;
  Content: Content;
  Cpe: Device;
  Customer: Household;
  Event: GuideEvent;
  Message: Announcement;
  Policy: Whereabouts;
  Product: Product;
  Profile: Profile;
  RecordedTitle: RecordedTitle;
  Recording: Recording;
  Root: Household;
  Series: Series | Season;
  Title: Title;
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

export type Property<Item> = (item: Item, inquiry: Inquiry, link: Link) => unknown;

/** What belongs to neither of two resources, but to the relation by which one was found from the other. */
export interface Link {
  readonly ordinal?: number;
  readonly fromMs?: number;
  readonly untilMs?: number;
}

export interface RelationTo<Item, Type extends TypeName> {
  readonly type: Type;
  find(item: Item, inquiry: Inquiry, span: Span): readonly Items[Type][];
  linkOf?(item: Item, related: Items[Type], inquiry: Inquiry): Link;
}

export type Relation<Item> = { [Type in TypeName]: RelationTo<Item, Type> }[TypeName];
