import { orNotFound } from '../../server/jsonReply';
import type { Inquiry, Items, RelationTo, Schema, TypeName } from './schema';
import { SCHEMAS } from './schemas';

/** One thing that the back office knows, as the viewer who asks may see it. */
export class Resource<Type extends TypeName = TypeName> {
  readonly id: string;

  constructor(
    readonly type: Type,
    readonly item: Items[Type],
    private readonly inquiry: Inquiry,
    readonly ordinal?: number,
  ) {
    this.id = schemaOf(type).idOf(item);
  }

  read(property: string): unknown {
    return schemaOf(this.type).properties[property]?.(this.item, this.inquiry, this.ordinal);
  }

  follow(relation: string): Resource[] {
    const found = schemaOf(this.type).relations[relation];
    return found ? this.followTo(found) : [];
  }

  private followTo<Other extends TypeName>(relation: RelationTo<Items[Type], Other>): Resource[] {
    const { item, inquiry } = this;
    return relation
      .find(item, inquiry)
      .map((related) => new Resource(relation.type, related, inquiry, relation.ordinalOf?.(item, related)));
  }
}

export function findResource<Type extends TypeName>(type: Type, id: string, inquiry: Inquiry): Resource | undefined {
  const item = schemaOf(type).find?.(id, inquiry);
  return item && new Resource(type, item, inquiry);
}

export function requireItem<Type extends TypeName>(type: Type, id: string, inquiry: Inquiry): Items[Type] {
  return orNotFound(schemaOf(type).find?.(id, inquiry), type);
}

function schemaOf<Type extends TypeName>(type: Type): Schema<Type> {
  return SCHEMAS[type];
}
