import { isUnsafeKey } from '../core/dottedKeys';
import { isRecord, readRecord } from '../core/wire';

/** The demonstration switches choose among back offices: no server may set them. */
const hiddenSections = ['DemoFeatures'];

export const ZvfdMapper = {
  /** Only what says something is kept, so that a field left empty in the editor never overwrites a local setting. */
  zvfdSectionsFromJson(json: unknown): Record<string, unknown> {
    const text = readRecord(json, 'definition').optionalText('configuration');
    if (!text) return {};
    const sections = { ...readRecord(JSON.parse(text), 'definition.configuration').fields };
    removeEmpty(sections);
    removeHidden(sections);
    return sections;
  },
  removeEmpty,
  removeHidden,
  isEmpty,
};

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
