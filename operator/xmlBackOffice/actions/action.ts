import type { ActionName } from '../../../src/backoffice/xml/protocol/queryNames';
import { orNotFound } from '../../server/jsonReply';
import type { Arguments, ResourceId } from '../readQuery';
import { Resource, requireItem } from '../schema/Resource';
import type { Inquiry, Items, TypeName } from '../schema/schema';

/** Answers what it has made or changed, if that is one resource. What is done to the root has a target without an id. */
export type Action = (targets: readonly ResourceId[], inquiry: Inquiry) => Resource | undefined;

export type Actions = Partial<Readonly<Record<ActionName, Action>>>;

/** Nothing is done unless all of them are there. */
export function toEach<Type extends TypeName>(
  type: Type,
  act: (item: Items[Type], args: Arguments, inquiry: Inquiry) => void,
): Action {
  return (targets, inquiry) => {
    const items = targets.map(({ id }) => requireItem(type, id, inquiry));
    for (const [index, item] of items.entries()) act(item, targets[index]?.args ?? new Map(), inquiry);
    const [item] = items;
    return item && items.length === 1 ? new Resource(type, item, inquiry) : undefined;
  };
}

/** Of an action on one. */
export function targetOf([target]: readonly ResourceId[]): ResourceId {
  return orNotFound(target, 'target');
}

/** An empty text for an argument that isn't given. */
export function textIn(args: Arguments, name: string): string {
  return args.get(name)?.[0]?.text ?? '';
}
