import { Log } from '../../core/log';

/** What a text holds, or nothing if that is no JSON: its reader then has a default. */
export function parseJsonText(text: unknown): unknown {
  if (typeof text !== 'string' || !text) return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    Log.error('MappersUtils', 'Failed to parse json - got error', error);
    return undefined;
  }
}
