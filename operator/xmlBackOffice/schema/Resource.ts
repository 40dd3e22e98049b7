/*
 * Wraps an item together with its type and the inquiry, so that callers can read properties and
 * follow relations by name. Each lookup goes through SCHEMAS, and related items are wrapped in
 * turn with the same inquiry. A name that the schema lacks gives undefined or an empty list and no
 * error.
 */
import { orNotFound } from '../../server/jsonReply';
import type { Span } from '../filter';
import { ALWAYS } from '../filter';
import type { Inquiry, Items, Link, RelationTo, Schema, TypeName } from './schema';
import { SCHEMAS } from './schemas';

/** One thing that the back office knows, as the viewer who asks may see it. */
export class Resource<Type extends TypeName = TypeName> {
  readonly id: string;

  constructor(
    readonly type: Type,
    readonly item: Items[Type],
    private readonly inquiry: Inquiry,
    readonly link: Link = {},
  ) {
    this.id = schemaOf(type).idOf(item);
  }

  /**
   * The link is passed on because some properties, such as a category's Ordinal, depend on the way
   * by which the item was reached.
   */
  read(property: string): unknown {
    return schemaOf(this.type).properties[property]?.(this.item, this.inquiry, this.link);
  }

  /** What is only on the air outside that span may be left out. */
  follow(relation: string, span?: Span): Resource[] {
    const found = schemaOf(this.type).relations[relation];
    return found ? this.followTo(found, span) : [];
  }

  private followTo<Other extends TypeName>(relation: RelationTo<Items[Type], Other>, span = ALWAYS): Resource[] {
    const { item, inquiry } = this;
    return relation
      .find(item, inquiry, span)
      .map((related) => new Resource(relation.type, related, inquiry, relation.linkOf?.(item, related, inquiry)));
  }
}

export function findResource<Type extends TypeName>(type: Type, id: string, inquiry: Inquiry): Resource | undefined {
  // A type whose schema has no find can't be looked up by id, and gives undefined.
  const item = schemaOf(type).find?.(id, inquiry);
  return item && new Resource(type, item, inquiry);
}

export function requireItem<Type extends TypeName>(type: Type, id: string, inquiry: Inquiry): Items[Type] {
  return orNotFound(schemaOf(type).find?.(id, inquiry), type);
}

function schemaOf<Type extends TypeName>(type: Type): Schema<Type> {
  return SCHEMAS[type];
}
