import { isUnsafeKey } from '../core/dottedKeys';
import type { WireRecord } from '../core/wire';
import { isRecord, readRecord } from '../core/wire';

/** The demonstration switches choose among back offices: no server may set them. */
const hiddenSections = ['DemoFeatures'];

export const ZvfdMapper = {
  /** Only what says something is kept, so that a field left empty in the editor never overwrites a local setting. */
  zvfdSectionsFromJson(json: unknown): Record<string, unknown> {
    const definition = readRecord(json, 'definition');
    const text = definition.optionalText('configuration');
    if (!text) return {};
    const sections = { ...readRecord(parse(text, definition), 'definition.configuration').fields };
    removeEmpty(sections);
    removeHidden(sections);
    return sections;
  },
  removeEmpty,
  removeHidden,
  isEmpty,
};

function parse(text: string, definition: WireRecord): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // The parser's own error quotes the text, which holds secrets.
    throw definition.error('configuration', 'expected JSON');
  }
}

function removeHidden(sections: Record<string, unknown>): void {
  for (const name of hiddenSections) delete sections[name];
}

/** A list keeps its length, so that its other elements keep their positions. */
function removeEmpty(container: object): void {
  for (const [key, value] of Object.entries(container)) {
    if (isContainer(value)) removeEmpty(value);
    if (isUnsafeKey(key) || isEmpty(value)) Reflect.deleteProperty(container, key);
  }
}

function isEmpty(value: unknown): boolean {
  return value == null || value === '' || (isContainer(value) && Object.keys(value).length === 0);
}

function isContainer(value: unknown): value is object {
  return isRecord(value) || Array.isArray(value);
}
