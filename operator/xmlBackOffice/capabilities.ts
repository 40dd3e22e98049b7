import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { QuorinInternalError, UNKNOWN_PROPERTY } from '../../src/backoffice/xml/protocol/errorCodes';
import { ACTION_NAMES } from '../../src/backoffice/xml/protocol/queryNames';
import { RecordingArguments } from '../../src/backoffice/xml/protocol/vocabulary';
import { fieldsOf } from '../../src/core/lenient';
import { Refusal } from '../server/jsonReply';
import type { Schema, TypeName } from './schema/schema';
import { SCHEMAS } from './schema/schemas';

/** Something that can be asked of the resources of one type. */
export interface Member {
  readonly name: string;
  /** Of the resources to which it leads, if it is a relation. */
  readonly relatedType?: TypeName;
}

/** Arguments that not every back office takes. */
const EXTENSIONS: Readonly<Record<string, string>> = {
  'Series.Record': RecordingArguments.SeedSeriesNumber,
  'Recording.Update': RecordingArguments.SeedChannelId,
};

const MEMBERS = new Map(
  Object.entries(SCHEMAS).map(([type, schema]) => [type as TypeName, membersOf(schema)] as const),
);

/** What this back office offers: all that its schemas know, but for what it was told to give up. */
export class Capabilities {
  /** Such as "Title.Ratings", in lower case. */
  private withdrawn: readonly string[] = [];

  /** In place of those that were given up before. */
  withdraw(names: readonly string[]): void {
    this.withdrawn = names.map((name) => name.toLowerCase());
  }

  requireType(name: string): TypeName {
    return Array.from(MEMBERS.keys()).find((type) => type === name) ?? refuse(`${name} isn't known`);
  }

  listProperties(type: TypeName): string[] {
    const members = [...(MEMBERS.get(type)?.values() ?? [])];
    return members.flatMap(({ name, relatedType }) => (!relatedType && this.isOffered(type, name) ? name : []));
  }

  /** Knows it in any case. */
  require(type: TypeName, name: string): Member {
    const member = MEMBERS.get(type)?.get(name.toLowerCase());
    if (member && this.isOffered(type, name)) return member;
    return refuse(`${type} doesn't know "${name}"`);
  }

  requireRelation(type: TypeName, name: string): Required<Member> {
    const { name: known, relatedType } = this.require(type, name);
    return relatedType ? { name: known, relatedType } : refuse(`${type}: "${name}" is no relation`);
  }

  requireAction(type: string, name: string): void {
    if (!this.isOffered(type, name)) refuse(`${type} can't do "${name}"`);
  }

  /** As clients read it when they start. */
  describe(): string {
    const Resource = Array.from(MEMBERS, ([id, members]) => {
      const offered = [...members.values()].filter(({ name }) => this.isOffered(id, name));
      const actions = ACTION_NAMES.filter((name) => name.startsWith(`${id}.`) && this.isOffered(...split(name)));
      const extended = actions.filter((name) => EXTENSIONS[name]);
      return {
        id,
        Properties: { Property: offered.flatMap(({ name, relatedType }) => (relatedType ? [] : name)) },
        Relations: { Relation: offered.flatMap(({ name, relatedType }) => (relatedType ? name : [])) },
        Actions: {
          Action: actions.map((name) => split(name)[1]),
          ActionExtensions: extended.map((name) => ({
            actionName: split(name)[1],
            Arguments: { Argument: EXTENSIONS[name] },
          })),
        },
      };
    });
    return `<?xml version="1.0"?>${writeXml('Resources', { Resource })}`;
  }

  private isOffered(type: string, name: string): boolean {
    return !this.withdrawn.includes(`${type}.${name}`.toLowerCase());
  }
}

/** Of names alone, which need no escapes. Those in lower case are attributes. */
function writeXml(name: string, content: unknown): string {
  if (Array.isArray(content)) return content.map((item) => writeXml(name, item)).join('');
  const members = Object.entries(fieldsOf(content));
  const isAttribute = ([key]: [string, unknown]) => /^[a-z]/.test(key);
  const attributes = members.filter(isAttribute).map(([key, value]) => ` ${key}="${value}"`);
  const children = members.filter((member) => !isAttribute(member)).map(([key, value]) => writeXml(key, value));
  return `<${name}${attributes.join('')}>${members.length > 0 ? children.join('') : content}</${name}>`;
}

function refuse(reason: string): never {
  throw new Refusal(HttpStatus.BadRequest, `${UNKNOWN_PROPERTY} ${reason}`, QuorinInternalError.ERestServiceError);
}

function membersOf({ properties, relations }: Pick<Schema<never>, 'properties' | 'relations'>): Map<string, Member> {
  const members: Member[] = [
    ...Object.keys(properties).map((name) => ({ name })),
    ...Object.entries(relations).map(([name, { type }]) => ({ name, relatedType: type })),
  ];
  return new Map(members.map((member) => [member.name.toLowerCase(), member]));
}

function split(name: string): [type: string, name: string] {
  const [type = '', member = ''] = name.split('.');
  return [type, member];
}
