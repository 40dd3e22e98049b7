/*
 * Reads the operator's wording and the list of language codes from JSON. Dotted keys become nested
 * objects, so a text is looked up level by level.
 */
import type { Nested } from '../core/dottedKeys';
import { expandDottedKeys } from '../core/dottedKeys';
import { Log } from '../core/log';
import { isRecord, readEach, readRecord } from '../core/wire';

/** The operator's own wording, by language code. */
export type Translations = ReadonlyMap<string, Nested<string>>;

export function extractTranslations(json: unknown): Translations {
  const translations = new Map<string, Nested<string>>();
  for (const [language, texts] of Object.entries(readRecord(json, 'translations').fields)) {
    // One language with a malformed value is logged and left out, so that the others still get
    // their wording.
    if (isRecord(texts)) translations.set(language, expandDottedKeys(texts));
    else
      Log.warn('PagoraManager', `Failed to extract translations from key ${language} - got error`, 'expected a record');
  }
  return translations;
}

export function extractLanguages(json: unknown): string[] {
  return readEach(json, 'languages', (item) => readRecord(item, 'language').text('code'));
}
