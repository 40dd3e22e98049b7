/*
 * Checks a parsed toolbox package against its type, from the root down through nested field
 * tables. At least one event and version 2 are required, while the user, the content and the value
 * of an event may be absent.
 */
import type { ToolboxEvent, ToolboxPackage } from '../../src/reporting/toolboxProtocol';
import { ToolboxEventName } from '../../src/reporting/toolboxProtocol';
import { fields, listOf, member, name, optional, text, whole } from './checks';

export function checkToolboxPackage(json: unknown): asserts json is ToolboxPackage {
  PACKAGE(json, '');
}

const PACKAGE = fields<ToolboxPackage>({
  user: optional(fields<NonNullable<ToolboxPackage['user']>>({ profiledId: name })),
  events: listOf(
    fields<ToolboxEvent>({
      name: member(ToolboxEventName),
      value: optional(fields<NonNullable<ToolboxEvent['value']>>({ code: whole, description: text })),
      number: whole,
    }),
  ),
  content: optional(fields<NonNullable<ToolboxPackage['content']>>({ id: name })),
  playerID: name,
  version: member([2]),
});
